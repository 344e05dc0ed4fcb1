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

export const eventPaymentRoutes: Route[] = [];
