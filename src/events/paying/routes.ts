/*
 * Pairs each route name with the params it needs and the screen module it loads. The global block
 * types the params of every name as Participation, and the exported array gives the same names a
 * title and a loader.
 */
import type { Route } from '@/navigation';
import type { Participation } from '../records';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      EventTicket: Participation;
      FacultyEventTicket: Participation;
      EventCertificate: Participation;
      DisplayEventCertificate: Participation;
      ParentEventCertificate: Participation;
      EventCertificateViewTab: Participation;
      TransactionViewTab: Participation;
    }
  }
}

/**
 * The loaders import a module only when called; names that share a loader open the same module.
 */
const ticket = () => import('./EventTicket');
const certificate = () => import('./EventCertificate');
const payments = () => import('./EventPayments');

export const eventPaymentRoutes: Route[] = [
  { name: 'EventTicket', title: 'Ticket', load: ticket },
  { name: 'FacultyEventTicket', title: 'Ticket', load: ticket },
  { name: 'EventCertificate', title: 'Certificate', load: certificate },
  { name: 'DisplayEventCertificate', title: 'Certificate', load: certificate },
  { name: 'ParentEventCertificate', title: 'Certificate', load: certificate },
  { name: 'EventCertificateViewTab', title: 'Transactions', load: payments },
  { name: 'TransactionViewTab', title: 'Transactions', load: payments },
];
