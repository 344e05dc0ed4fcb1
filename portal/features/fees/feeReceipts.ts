/*
 * Answers the application's requests about receipts: a filtered list, one receipt as HTML and the
 * next number of a series. These only read what the books hold. Paying from the excess is the one
 * request here that changes anything: it reshapes the payload into a record, has problemOf check
 * it and then books it. Amounts are paise inside and become rupees on the way out.
 */
import { type Handlers, ok, own, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { day, escaped, readableDay, time } from '#portal/text';
import type { World } from '#portal/world';
import { bookRecord, nextReceiptNumber, problemOf, type Receipt, receipts, receiptTotal } from './books';
import { inPaise, inRupees, receiptSeries } from './feeData';

/**
 * An empty text if the series isn't known, so the receipt can still be shown.
 */
const seriesText = ({ seriesId }: Receipt) => byId(receiptSeries, seriesId)?.text ?? '';
/**
 * The result is HTML with an entity in it, so it must not be escaped again: 170,000 paise end in
 * 1700.00.
 */
const money = (paise: number) => `&#8377; ${inRupees(paise).toFixed(2)}`;

function receiptHtml(world: World, receipt: Receipt) {
  const learner = byId(world.learners, receipt.learnerId);
  const institute = world.institute(learner?.instituteId);
  // The cells go into the table as they are, so names have to be escaped here. The total is that
  // of the lines alone; the excess row tells how much of it earlier payments covered.
  const rows = [
    ...receipt.lines.map(({ name, amount }) => [escaped(name), money(amount)]),
    ...(receipt.fromExcess > 0
      ? [['From the previous excess amount', `- ${money(receipt.fromExcess)}`]]
      : []),
    ['<b>Total</b>', `<b>${money(receiptTotal(receipt))}</b>`],
  ];
  return `<div style="font:14px sans-serif;padding:24px">
<h2 style="text-align:center">${escaped(institute?.name ?? '')}</h2>
<h3 style="text-align:center">Fee Receipt</h3>
<p>Receipt No. ${seriesText(receipt)} - ${receipt.number}<br>Date: ${readableDay(receipt.at)}<br>
Name: ${escaped(learner ? fullName(learner) : '')}<br>Mode: ${escaped(receipt.mode)} ${escaped(receipt.reference)}</p>
<table style="width:100%;border-collapse:collapse" border="1" cellpadding="8">${rows
    .map(([name, amount]) => `<tr><td>${name}</td><td style="text-align:right">${amount}</td></tr>`)
    .join('')}</table></div>`;
}

export const feeReceipts: Handlers = {
  'api-app/fees/feesLearner.php': {
    getLearnerFeesDetails: own(
      'student_id',
      ({ payload, world }) => {
        // Either date may be left out, which leaves that end open. Both days themselves are
        // included.
        const { receiptFilterFromDate: from, receiptFilterToDate: to } = payload;
        // `filter` makes a new list, so sorting the newest first doesn't disturb the order of the
        // world's receipts.
        const found = receipts(world)
          .filter(
            (receipt) =>
              sameId(receipt.learnerId, payload.student_id) &&
              sameId(receipt.yearId, payload.aca_yr) &&
              (!from || day(receipt.at) >= from) &&
              (!to || day(receipt.at) <= to),
          )
          .sort((one, other) => other.at.getTime() - one.at.getTime());
        // Pages are cut after filtering and sorting, so they follow on from each other.
        const page = pageOf(found, payload.receiptPageIndex, payload.receiptLimit).map((receipt) => ({
          id: receipt.id,
          paymentReadableDate: readableDay(receipt.at),
          receiptSeriesName: seriesText(receipt),
          receiptNo: receipt.number,
          time: time(receipt.at).slice(0, 5),
          amount: inRupees(receiptTotal(receipt)),
          facultyName: receipt.collector,
          paymentMode: receipt.mode,
        }));
        const { data, sortedIdArray } = listed(page, 'id');
        return ok({ data: { feesCollectionDetails: data }, sortedIdArray });
      },
      'parents',
    ),
  },
  'api-app/fees/quickCollect.php': {
    feesGetStudentReceiptHTML: own(
      'studentId',
      ({ payload, world }) => {
        // A receipt of another learner gets the same answer as an unknown id.
        const receipt = byId(receipts(world), payload.collectionId);
        return receipt && sameId(receipt.learnerId, payload.studentId)
          ? ok({ data: { receiptHtml: receiptHtml(world, receipt) } })
          : refused('This receipt does not exist.');
      },
      'parents',
    ),
  },
  'api-app/fees/V1/FeesUtils/FeesUtils.php': {
    // Only a preview: nothing is set aside, and a payment booked in the meantime takes the number.
    fetchMaxReceiptNumber: ({ payload, world }) => ok({ data: nextReceiptNumber(world, payload.seriesid) }),
  },
  'api-app/fees/V1/QuickCollect/quickCollect.php': {
    /** A payment wholly from the excess. It names no fine, so what goes beyond its heads is one. */
    AddCollectionData: own('studentId', ({ payload, world }) => {
      const structures: { feeheadList: { currentPaidAmount: number }[] }[] = Object.values(
        payload.feeHeadObj,
      );
      const heads = structures.flatMap(({ feeheadList }) => feeheadList);
      // Each amount is turned into paise before adding, so fractions of rupees don't pile up
      // rounding errors.
      const ofHeads = heads.reduce((sum, { currentPaidAmount }) => sum + inPaise(currentPaidAmount), 0);
      // Gives learner, year and fine the names that the books read. With 1,000 from the excess and
      // 800 for the heads, the fine is 200. It is handed over in rupees because the books convert
      // it to paise themselves.
      const record = {
        ...payload,
        student_id: payload.studentId,
        selectedAcaYr: payload.acayr,
        applicableFineAmount: inRupees(Math.max(0, inPaise(payload.AmountFromPreviousExcess) - ofHeads)),
      };
      // Needed besides the limit of 0 above, which turns a shortfall into a fine of 0 and so hides
      // it.
      if (inPaise(payload.AmountFromPreviousExcess) < ofHeads)
        return refused('The previous excess amount does not cover these fees.');
      // Compares the excess with what the learner really has left. It has to come before
      // bookRecord, which checks nothing.
      const problem = problemOf(world, record);
      if (problem) return refused(problem);
      bookRecord(world, record, { mode: 'excess' });
      return ok({ message: '' });
    }),
  },
};
