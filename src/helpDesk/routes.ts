/*
 * Ties each route of the help desk to its screen, imported when `load` is called, and declares for
 * the type checker which parameters a route takes. A name has to be the same in both halves; the
 * two detail screens need an id, the others take nothing.
 */
import type { Route } from '@/navigation';
import type { Id } from '@/storage';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      HelpDeskManagement: undefined;
      AddNewTicketScreen: undefined;
      FacultyHelpDeskQueryDetailsScreen: { queryId: Id };
      ScheduleDemoScreen: undefined;
      ViewDemoScreen: { demoId: Id };
    }
  }
}

export const helpDeskRoutes: Route[] = [
  {
    name: 'HelpDeskManagement',
    load: () => import('./HelpDeskShell'),
    tabs: ['TicketsNavigator', 'DemoNavigator'],
  },
  { name: 'AddNewTicketScreen', title: 'Add Ticket', load: () => import('./tickets/TicketForm') },
  {
    name: 'FacultyHelpDeskQueryDetailsScreen',
    title: 'Ticket',
    load: () => import('./tickets/TicketPage'),
  },
  { name: 'ScheduleDemoScreen', title: 'Schedule Demo', load: () => import('./demos/DemoForm') },
  { name: 'ViewDemoScreen', title: 'Demo', load: () => import('./demos/DemoPage') },
];
