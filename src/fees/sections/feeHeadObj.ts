import { addUp, rupeesText, toRupees } from '@/basics';
import type { Id } from '@/storage';
import type { BankPaymentGroup, PayableFeeHead, PayableTemplate } from './feeHeads';
import type { Facility } from './sections';

const amountText = (amount: number) => (amount === 0 ? 0 : rupeesText(amount));

const sentHead = (head: PayableFeeHead, facility: Facility) => ({
  type: head.type,
  feeHeadId: head.feeHeadId,
  amount: amountText(head.amount),
  currentPaidAmount: toRupees(head.currentPaidAmount),
  typeID: head.typeID,
  bankId: head.bankId,
  facility,
});

const sentTemplate = (template: PayableTemplate, feeheadList: object[]) => ({
  feeheadList,
  streamId: template.streamId,
  groupId: template.groupId,
  templateTotalAmount: amountText(template.templateTotalAmount),
  templateBalance: toRupees(template.templateBalance),
  templateCurrentAmount: toRupees(
    addUp(template.feeheadList.map(({ currentPaidAmount }) => currentPaidAmount)),
  ),
});

/** What a group pays, by structure, as requests carry it: only heads that pay something. */
export const feeHeadObj = ({ templates }: BankPaymentGroup, facility: Facility) =>
  Object.fromEntries(
    templates
      .map((template) => {
        const paying = template.feeheadList.filter((head) => head.currentPaidAmount > 0);
        const heads = paying.map((head) => sentHead(head, facility));
        return [template.templateId, sentTemplate(template, heads)] as const;
      })
      .filter(([, { feeheadList }]) => feeheadList.length > 0),
  );

/** The same for a payment out of the excess, which names every head and the receipt's series. */
export const feeHeadObjWithSeries = (
  { templates }: BankPaymentGroup,
  facility: Facility,
  receiptSeriesId?: Id,
) =>
  Object.fromEntries(
    templates.map((template) => {
      const heads = template.feeheadList.map((head) => ({
        ...sentHead(head, facility),
        balance: toRupees(head.balance),
        gatewayDetails: head.gatewayDetails,
      }));
      return [template.templateId, { ...sentTemplate(template, heads), receiptSeriesId }];
    }),
  );
