import type { Route } from '@/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ParentEvent: undefined;
      /** "all", "execution" or "registred ", with the blank. */
      ParentEventDetails: { type: string };
      Registration: undefined;
      RegistrationPayment: undefined;
      ShowTicket: undefined;
      RegisrationTicket: undefined;
    }
  }
}

const samples: Route[] = [
  { name: 'ParentEvent', title: 'Events', load: () => import('./ParentEvent') },
  { name: 'ParentEventDetails', title: 'Event Details', load: () => import('./ParentEventDetails') },
  { name: 'Registration', title: 'Regisration form', load: () => import('./Registration') },
  { name: 'RegistrationPayment', title: 'Payment', load: () => import('./RegistrationPayment') },
  { name: 'ShowTicket', title: 'Ticket', load: () => import('./ShowTicket') },
  { name: 'RegisrationTicket', title: 'Robotics Seminar', load: () => import('./RegisrationTicket') },
];

/** How an event may go for a parent, with made-up contents: no menu leads here. */
export const eventSampleRoutes = samples.map((route) => ({ ...route, ofLearner: false }));
