/*
 * Lays out the four tabs of the help desk and gets each screen through its own dynamic import.
 */
import { BottomTabs, type Tab } from '@/navigation';

/**
 * `goToTab` in the ticket form and `tabs` in the routes repeat names from here, so they must be
 * renamed together.
 */
const tabs: Tab[] = [
  { name: 'Home', label: 'Home', icon: 'th-large', load: () => import('./HelpDeskHome') },
  { name: 'Settings', label: 'Updates', icon: 'bell', load: () => import('./Updates') },
  {
    name: 'TicketsNavigator',
    label: 'Tickets',
    icon: 'ticket-alt',
    load: () => import('./tickets/TicketList'),
  },
  { name: 'DemoNavigator', label: 'Demo', icon: 'video', load: () => import('./demos/DemoList') },
];

/** Help from the makers of the system. */
export default function HelpDeskShell() {
  return <BottomTabs tabs={tabs} title="Help Desk" />;
}
