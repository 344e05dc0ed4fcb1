import { firstRows, makeApiCall, noConnection, type PagedList, type Reply, toLoad, useLoad } from '@/api';
import { appConfig, type Paise, textIn, toRupees } from '@/basics';
import type { RouteName } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import type { TransactionLogRow } from './TransactionLog';
import type { Enquiry, GatewayAccount, Order, Payment, PortalRequest } from './types';

type Script = readonly [path: string, action: string];

/**
 * Certificates and events have a service of their own each, with its gateway accounts and its register of payments. They
 * work alike under other names.
 */
export interface FeeService {
  /** Said at the gateway. */
  title: string;
  /** What the service calls the payer. */
  role: 'student' | 'faculty';
  accounts: Script;
  /** The payload for them, besides what every service wants. */
  accountsWanted?: object;
  /** Orders at CCAvenue, and at all others. */
  encodedOrder: Script;
  order: Script;
  record: Script;
  enquiry: Script;
  /** The payload for it, besides what every service wants. */
  enquiryWanted?: object;
  /** The portal's page that hears from the gateway which collects by itself. */
  handler: string;
  result: RouteName;
  backTo: RouteName;
}

/** What is paid, in the words of the service's requests. */
export interface ServiceFee {
  due: Paise;
  /** What the payer knows it by. */
  name: string;
  stillDue: Payment['stillDue'];
  /** The service's register of attempts to pay it. */
  log: PagedList<TransactionLogRow>;
  instituteId: Id;
  /** As the register records it. */
  recorded: Record<string, Id>;
  /** As the enquiry asks for it. */
  asked: Record<string, Id>;
}

const request = ([path, action]: Script, payload: object): PortalRequest => ({ path, action, payload });
const isAtCcAvenue = ({ company }: GatewayAccount) => company.toLowerCase() === 'ccavenue';

/** The services know a Razorpay order by the gateway's own number. */
const orderIdOf = ({ gateway, id, gatewayId }: Order) =>
  gateway.company.toLowerCase() === 'razorpay' ? gatewayId : id;

export function serviceFeePayment(account: Account, service: FeeService, fee: ServiceFee): Payment {
  const { title, role: userRole, result, backTo } = service;
  const { instituteId, due } = fee;
  const amount = toRupees(due);
  const payer = { userRole, userId: account.userId };
  return {
    due,
    title,
    name: fee.name,
    paysFor: [title, ...Object.values(fee.recorded)].join(' '),
    stillDue: fee.stillDue,
    registered: async () =>
      (await firstRows(fee.log)).map(({ order_id, timestamp, amount: tried, transaction_status }) => ({
        orderId: order_id,
        at: timestamp,
        amount: tried,
        status: transaction_status,
      })),
    result,
    backTo,
    order: (gateway) =>
      isAtCcAvenue(gateway)
        ? request(service.encodedOrder, { iid: instituteId, userRole, gateway_id: gateway.id, amount })
        : request(service.order, {
            iid: instituteId,
            ...payer,
            gateway: gateway.company,
            gateWayId: gateway.id,
            amount,
          }),
    record: (order) =>
      request(service.record, {
        institute_id: instituteId,
        order_id: orderIdOf(order),
        ...payer,
        ...fee.recorded,
        amount,
        gateway_source: order.gateway.company,
        selectedGateWayId: Number(order.gateway.id),
        openPaymentGatewayOrOrderIdResponse: isAtCcAvenue(order.gateway) ? order.details : order.answer,
        source: appConfig.appVersion,
      }),
    reports: () => [],
    enquiry: (order, recordId) =>
      earlierFee(service, fee, {
        gateway_source: order.gateway.company,
        order_id: String(orderIdOf(order)),
        uniqueId: recordId,
      }),
    collector({ answer }) {
      const payment = [userRole, answer.key, instituteId, ...Object.values(fee.asked)].join('-');
      const page = `${appConfig.URL}${service.handler}?razorPayCollect=${payment}`;
      return { name: String(instituteId), paid: `${page}-success`, failed: `${page}-failed` };
    },
  };
}

/** Asks what became of a row of the service's register. */
export const earlierFee = (
  { enquiry, enquiryWanted, role }: FeeService,
  { instituteId, asked }: Pick<ServiceFee, 'instituteId' | 'asked'>,
  { gateway_source, order_id, uniqueId }: TransactionLogRow,
): Enquiry => ({
  ...request(enquiry, {
    gatewayName: gateway_source,
    order_id,
    institute_id: instituteId,
    transactionHistoryId: uniqueId,
    ...asked,
    userRole: role,
    ...enquiryWanted,
  }),
  judges: true,
});

const readAccounts = ({ data }: Reply): GatewayAccount[] =>
  Object.entries<Reply>(data ?? {}).map(([id, { accountName, paymentGatewayCompany = '' }]) => ({
    id,
    company: String(paymentGatewayCompany),
    label: [textIn(accountName), paymentGatewayCompany].filter(Boolean).join(' | '),
    ofService: true,
  }));

/** The service's gateway accounts, as a `GatewayChoice` takes them. */
export function useServiceAccounts({ accounts, accountsWanted }: FeeService, instituteId: Id | undefined) {
  const [path, action] = accounts;
  const load = useLoad(
    toLoad(
      makeApiCall[useAccount().kind],
      path,
      action,
      { iid: instituteId, status: 'active', ...accountsWanted },
      readAccounts,
      {
        when: instituteId !== undefined,
        words: { offline: noConnection.toast },
      },
    ),
  );
  return { accounts: load.value, onRetry: load.failed ? load.refresh : undefined };
}
