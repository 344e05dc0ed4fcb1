import type { Route } from '@/navigation';
import type { StatusParams } from './PaymentStatus';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      WebView: undefined;
      EazepayGateway: undefined;
      Status: undefined;
      EazepayTimer: undefined;
      TransactionTimer: undefined;
      CertificateTransactionTimer: undefined;
      EventTransactionTimer: undefined;
      FacultyEventTransactionTimer: undefined;
      PaymentSuccessScreen: StatusParams;
      PaymentCancelledScreen: StatusParams;
      PaymentStatus: StatusParams;
    }
  }
}

const gateway = () => import('./GatewayScreen');
const result = () => import('./PaymentResult');
const status = () => import('./PaymentStatus');

/** The screens that every payment passes; only the engine and the transaction histories open them. */
export const paymentRoutes: Route[] = [
  { name: 'WebView', title: 'Payment', load: gateway },
  { name: 'EazepayGateway', title: 'Payment', load: gateway },
  { name: 'Status', title: 'Payment', load: result },
  { name: 'EazepayTimer', title: 'Payment', load: result },
  { name: 'TransactionTimer', title: 'Payment', load: result },
  { name: 'CertificateTransactionTimer', title: 'Payment', load: result },
  { name: 'EventTransactionTimer', title: 'Payment', load: result },
  { name: 'FacultyEventTransactionTimer', title: 'Payment', load: result },
  { name: 'PaymentSuccessScreen', title: 'Payment Status', load: status },
  { name: 'PaymentCancelledScreen', title: 'Payment Status', load: status },
  { name: 'PaymentStatus', title: 'Payment Status', load: status },
];
