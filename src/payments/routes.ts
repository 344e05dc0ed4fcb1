import type { Route } from '@/navigation';
import type { EnquiryParams } from './EnquiryResult';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      WebView: undefined;
      EazepayGateway: undefined;
      Status: undefined;
      EazepayTimer: undefined;
      TransactionTimer: undefined;
      PaymentSuccessScreen: EnquiryParams;
      PaymentCancelledScreen: EnquiryParams;
    }
  }
}

const gateway = () => import('./GatewayScreen');
const status = () => import('./PaymentStatus');
const enquiry = () => import('./EnquiryResult');

/** The screens that every payment passes; only the engine and the transaction histories open them. */
export const paymentRoutes: Route[] = [
  { name: 'WebView', title: 'Payment', load: gateway },
  { name: 'EazepayGateway', title: 'Payment', load: gateway },
  { name: 'Status', title: 'Payment', load: status },
  { name: 'EazepayTimer', title: 'Payment', load: status },
  { name: 'TransactionTimer', title: 'Payment', load: status },
  { name: 'PaymentSuccessScreen', title: 'Payment Status', load: enquiry },
  { name: 'PaymentCancelledScreen', title: 'Payment Status', load: enquiry },
];
