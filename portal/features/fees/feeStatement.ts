/*
 * Answers what the application asks for to show a statement of fees: receipt series, the
 * institute, its templates and one learner's figures for a year. Nothing is changed here. The
 * summary joins two separate accounts of the same money, the heads with what is paid on them and
 * the receipts, and sends ids that are looked up in the type and series lists.
 */
import { type Handlers, ok, own, refused } from '#portal/handlers';
import { byId, sameId } from '#portal/lists';
import { readableDay } from '#portal/text';
import { part } from '#portal/world';
import { receipts, receiptTotal } from './books';
import { feeTypes, inRupees, receiptSeries, structuresOf } from './feeData';

/** The institutes' own fee statements; without one the application has its own. */
export const statementTemplates = part(() => [
  {
    id: '1',
    instituteId: '21',
    isDefault: 'yes',
    template_design: `<div style="font-family:sans-serif">
<p style="text-align:center">{Organisation_logo}</p>
<h2 style="text-align:center">{Organisation_name}</h2>
<p>Statement of fees for <b>{Student_first_name} {Student_last_name}</b>, {Program}, {Group}, {Year}.
Born on {Student_dob_dd_mm_yyyy (as on the ID card)}.</p>
<table id="Headwise_distribution_table"><thead><tr><th>No.</th><th>Head</th><th>Type</th><th>Total</th><th>Paid</th><th>Balance</th></tr></thead><tbody>
<tr><td>{Sr_no}</td><td>{Headwise_Distribution_Head_name}</td><td>{Headwise_Distribution_Head_type}</td><td>{Headwise_Distribution_Total_amount}</td><td>{Headwise_Distribution_Paid_amount}</td><td>{Headwise_Distribution_Balance_amount}</td></tr>
<tr><td></td><td></td><td></td><td>{Headwise_Distribution_Total}</td><td></td><td></td></tr>
</tbody></table>
<h3>Payments</h3>
<table id="Payment_history_table"><thead><tr><th>No.</th><th>Date</th><th>Mode</th><th>Amount</th><th>Receipt</th></tr></thead><tbody>
<tr><td>{Sr_no}</td><td>{Payment_History_Payment_Date}</td><td>{Payment_History_Payment_Mode}</td><td>{Payment_History_Total_Paid_Amount}</td><td>{Payment_History_Receipt_Series}</td></tr>
</tbody></table></div>`,
  },
]);

/**
 * The answers are mostly objects keyed by id rather than lists, so ids have to be unique within
 * each of them.
 */
export const feeStatement: Handlers = {
  'api-app/fees/V1/Setting/feesReceiptSeries.php': {
    // Keyed by series id, which is what `receiptSeriesId` in the summary refers to. Institute 21
    // gets 3 and 4; one without series gets an empty object.
    fetchFeesReceiptSeries: ({ payload }) =>
      ok({
        data: Object.fromEntries(
          receiptSeries
            .filter(({ instituteId }) => sameId(instituteId, payload.iid))
            .map(({ id, text }) => [id, { seriestext: text }]),
        ),
      }),
  },
  'api-app/generic_api.php': {
    getInstituteDataByIid: ({ payload, world }) => {
      // An institute that isn't found is refused, unlike in the two settings requests, which
      // answer with an empty object.
      const institute = world.institute(payload.iid);
      return institute
        ? ok({
            data: {
              InstituteName: institute.name,
              Logo: world.logoUrl(institute.logo),
              city: institute.city,
            },
          })
        : refused('This institute does not exist.');
    },
  },
  'api-app/fees/V1/Setting/FeesTemplate.php': {
    // The id moves out of the template and becomes its key; the other fields go along unchanged.
    // Institute 34 has no template and gets an empty object.
    getFeeStatementTemplateList: ({ payload, world }) =>
      ok({
        data: Object.fromEntries(
          statementTemplates(world)
            .filter(({ instituteId }) => sameId(instituteId, payload.institute_id))
            .map(({ id, ...template }) => [id, template]),
        ),
      }),
  },
  'api-app/fees/V1/Reports/IndividualStudentSummaryReports.php': {
    fetchIndividualStudentFeeSummaryReportData: own('student_id', ({ payload, world }) => {
      // From here on the learner's own id is used and not the one sent, so the strict comparison
      // with the receipts' `learnerId` works whatever type the request had.
      const learner = byId(world.learners, payload.student_id);
      if (!learner) return refused('This learner does not exist.');
      // Without a facility, so fees of all kinds are part of the statement.
      const whose = { learnerId: learner.id, yearId: payload.aca_yr };
      const structures = structuresOf(world, whose);
      // A set keeps the order in which groups first appear, and each group gets one section. All
      // five structures of learner 4117 in year 12 are in group 503, so they make a single
      // section.
      const groupIds = [...new Set(structures.map(({ groupId }) => groupId))];
      const sections = groupIds.map((id) => {
        const group = byId(world.groups, id);
        const stream = byId(world.streams, group?.streamId);
        // A pair of key and value for Object.fromEntries. The heads of all the group's structures
        // are put into one flat list, so it no longer shows which structure a head came from: 830
        // and 831 give four heads in a row.
        return [
          id,
          {
            streamData: { streamName: stream?.name, parentGroupName: group?.name },
            assignedFeeData: structures
              .filter(({ groupId }) => groupId === id)
              .flatMap(({ heads }) => heads)
              .map(({ typeId, type, amount, paid }) => ({
                typeId,
                type,
                amount: inRupees(amount),
                amountPaid: inRupees(paid),
              })),
          },
        ];
      });
      // The learner's programme and group are those of the first section. A year without
      // structures has no first group, and the summary then has no sections and no names for these
      // fields.
      const group = byId(world.groups, groupIds[0]);
      const stream = byId(world.streams, group?.streamId);
      // Heads carry only their type, and `typeData` gives the titles. `referenceNumber` is the
      // number of the receipt, not the reference of the bank or gateway. Payments can add up to
      // more than what is paid on the heads, since receipts include fines, optional fees and what
      // was paid twice: 1,500 for the bus pass with a fine of 200 is a payment of 1,700, of which
      // the head shows 1,500.
      return ok({
        data: Object.fromEntries(sections),
        typeData: Object.fromEntries([...feeTypes].map(([id, title]) => [id, { title }])),
        feesData: Object.fromEntries(
          receipts(world)
            .filter(({ learnerId, yearId }) => learnerId === learner.id && sameId(yearId, payload.aca_yr))
            .map((receipt) => [
              receipt.id,
              {
                paymentDate: readableDay(receipt.at),
                paymentMode: receipt.mode,
                amount: inRupees(receiptTotal(receipt)),
                referenceNumber: receipt.number,
                receiptSeriesId: receipt.seriesId,
              },
            ]),
        ),
        studentCustomData: {
          firstName: learner.firstName,
          lastName: learner.lastName,
          mobileNumber: learner.mobileNumber,
          registeredEmail: learner.email,
          dob: learner.dateOfBirth,
          rollNumber: learner.rollNumber,
          yearText: byId(world.years, payload.aca_yr)?.label,
          program: stream?.programme,
          streamName: stream?.name,
          groupName: group?.name,
        },
        FirstName: learner.firstName,
        LastName: learner.lastName,
        erpId: learner.textId,
      });
    }),
  },
};
