/*
 * Answers requests about learners' fees, in a table keyed first by path and then by action name. A
 * handler takes the learner and year from the payload, fetches structures and installments from
 * feeData, and reshapes them into the records the application expects. Installment rows for a
 * single facility also carry the payment requests sent for them. Amounts stay in their stored unit
 * through filtering and adding, and pass through `inRupees` as a record is built. The older and
 * the V1 paths share the same builders, with V1 adding the learner's excess amount.
 */
import { type Asked, type Handlers, ok, own } from '#portal/handlers';
import { byId, listed, sameId } from '#portal/lists';
import { day, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import {
  balanceOf,
  bankAccounts,
  excessAmounts,
  type Facility,
  type FeeStructure,
  feeSwitches,
  fineDue,
  gatewayAccounts,
  gatewayDetails,
  headWiseInstallmentsOf,
  type Installment,
  inRupees,
  installmentsOf,
  optionalFees,
  structuresOf,
} from './feeData';
import { paymentRequestsOf } from './paymentRequests';

/**
 * Adds in the stored unit and converts once at the end, so `amount` must return a raw figure; one
 * that has been through `inRupees` already would be converted twice. An empty list gives the
 * conversion of 0.
 */
const sum = <T>(list: T[], amount: (item: T) => number) =>
  inRupees(list.reduce((total, item) => total + amount(item), 0));

/** What a learner owes in a year, in a few figures. */
function summary({ payload, world }: Pick<Asked, 'payload' | 'world'>) {
  const whose = { learnerId: payload.student_id, yearId: payload.aca_yr };
  // No facility is passed here, so the totals are not narrowed to one, while the next installment
  // below is looked for among the academic ones alone.
  const heads = structuresOf(world, whose).flatMap((structure) => structure.heads);
  // Takes the first installment with something left to pay, so "next" depends on the order in
  // which `installmentsOf` returns them. With balances 0, 500 and 500 it is the second. When all
  // are paid, `installment` becomes an empty object.
  const next = installmentsOf(world, { ...whose, facility: 'academic' }).find((one) => balanceOf(one) > 0);
  return {
    installment: next
      ? {
          Balance: inRupees(balanceOf(next)),
          Paid: inRupees(next.paid),
          installment_date: day(next.due),
          installmentDateReadable: readableDay(next.due),
        }
      : {},
    AssignedFees: { totalAmount: sum(heads, ({ amount }) => amount), balance: sum(heads, balanceOf) },
  };
}

/**
 * The two totals are summed from the heads, so they agree with `feeHeadList` without being stored.
 * A `groupId` that matches no group leaves `streamId` undefined instead of throwing.
 */
const structureRecord = ({ id, groupId, seriesId, editable, name, heads }: FeeStructure, world: World) => ({
  templateName: name,
  templateDisplayName: name,
  title: name,
  templateTotalAmount: sum(heads, ({ amount }) => amount),
  templateTotalPaidAmount: sum(heads, ({ paid }) => paid),
  streamId: byId(world.groups, groupId)?.streamId,
  groupId,
  receiptSeriesId: seriesId,
  isFeeAmountEditable: editable,
  feeHeadList: heads.map((head) => ({
    AssignedFeeUniqueID: head.id,
    typeId: head.typeId,
    feeHeadName: head.name,
    type: head.type,
    templateId: id,
    headAmount: inRupees(head.amount),
    amountPaid: inRupees(head.paid),
    bankId: head.bankId,
    gatewayDetails: gatewayDetails(head.bankId),
  })),
});

/**
 * The field `status` carries the full amount of the installment, not a state; what is still open
 * is in `balance`. The fine appears twice: `applicableFineAmount` is the fine as charged, and
 * `balanceFineAmount` is what `fineDue` works out from the installment. A `minimum` of 0 means
 * there is no minimum, so `is_min_amount` is 'no'.
 */
function installmentRecord(installment: Installment) {
  const { number, facility, due, amount, paid, fine, mostFine, minimum } = installment;
  return {
    installment_no: number,
    facility,
    status: inRupees(amount),
    paidAmount: inRupees(paid),
    balance: inRupees(balanceOf(installment)),
    installment_date: day(due),
    installmentDateReadable: readableDay(due),
    applicableFineAmount: inRupees(fine),
    balanceFineAmount: inRupees(fineDue(installment)),
    max_fine_amount: inRupees(mostFine),
    fine_not_exceed_actual_fee: 'no',
    fineHeadId: 4,
    fineCalculationObject: {},
    is_min_amount: minimum > 0 ? 'yes' : 'no',
    minimum_amount: inRupees(minimum),
  };
}

/** The learner's fee structures and installments of one year, of all facilities or of one. */
function feesOfYear({ payload, world }: Asked) {
  // Only the first of the selected years is read; further entries have no effect on the answer.
  const [yearId] = payload.selectedYearArray;
  const facility: Facility | undefined = payload.facility;
  const whose = { learnerId: payload.student_id, yearId, facility };
  const structures = structuresOf(world, whose).map((one) => [one.id, structureRecord(one, world)]);
  // Requests are matched by facility, so without one none are looked up and each row gets an empty
  // `paymentRequests`.
  const requests = facility ? paymentRequestsOf(world, { ...whose, facility }) : [];
  // A request goes to the row with its installment number, and one without a number goes to the
  // first row so that it still shows exactly once. With rows 1, 2 and 3, a request for 2 lands on
  // row 2 and one without a number on row 1. The comparison is strict, so both numbers must be of
  // the same type.
  const rows = installmentsOf(world, whose).map((installment, at) => ({
    ...installmentRecord(installment),
    paymentRequests: requests.filter(
      ({ installment_no }) => installment_no === installment.number || (at === 0 && !installment_no),
    ),
  }));
  // A year without structures gives an empty `data`, not a year key with nothing in it.
  return ok({
    data: structures.length > 0 ? { [yearId]: Object.fromEntries(structures) } : {},
    installments: rows,
  });
}

/**
 * Fixes the payload field that names the learner and the 'parents' argument, for the handlers
 * whose payload says `student_id`. Those whose payload says `studentId` call `own` themselves.
 */
const ofLearner = (answer: Parameters<typeof own>[1]) => own('student_id', answer, 'parents');

/** The year's fees where they are collected head by head. */
function headWiseFees({ payload, world }: Asked) {
  const whose = { learnerId: payload.studentId, yearId: payload.acaYear };
  const rows = headWiseInstallmentsOf(world, whose);
  // Without head-wise rows the answer stops here with two empty objects; the rules, fines and
  // group ids are not sent at all.
  if (rows.length === 0) return ok({ data: { installmentData: {}, feeStructureData: {} } });
  const structures = structuresOf(world, whose);
  // Collects the heads that some installment already covers. A structure with even one head in
  // this set is left out of `feeStructureData`, so that the same amount isn't listed both in
  // installments and as a whole structure.
  const inInstallments = new Set(rows.flatMap(({ shares = [] }) => shares.map(({ headId }) => headId)));
  // Groups the rows by semester and then by installment number, with `record` deciding what is
  // kept for each. Rows 1 and 2 of semester 1 and row 1 of semester 2 give two entries under 1 and
  // one under 2. Installments and fines both go through it, so their keys line up.
  const bySemester = <T>(record: (row: Installment) => T) => {
    const semesters: Record<string, Record<string, T>> = {};
    for (const row of rows) {
      const { semester = '', number } = row;
      // Spreading a semester that has no entry yet adds nothing, so the first row creates it. A
      // second row with the same semester and number would replace the first.
      semesters[semester] = { ...semesters[semester], [number]: record(row) };
    }
    return semesters;
  };
  const headOf = (id: string) => structures.flatMap(({ heads }) => heads).find((head) => head.id === id);
  // Either step may find nothing, an unknown learner or a year the learner isn't in; the group is
  // then undefined, and so are `sid` and `gid`.
  const learnerYear = byId(world.learners, payload.studentId)?.years.find(({ yearId }) =>
    sameId(yearId, payload.acaYear),
  );
  const group = byId(world.groups, learnerYear?.groupIds[0]);
  // Days overdue are the milliseconds since the due date divided by those in a day, rounded, and
  // never below 0: due ten days ago gives 10, due in three days gives -3 and so 0. A row without a
  // fine gets an empty `dueDateObj`. The `templateId` of a row comes from the structure that holds
  // the head of its first share, so it is undefined for a row without shares.
  return ok({
    data: {
      installmentData: bySemester((row) => ({
        feeHeads: Object.fromEntries(
          (row.shares ?? []).map((share) => {
            // A share whose head isn't among the structures still gets an entry, with an empty
            // type and no name. Entries are keyed by type, so within one row a type has room for
            // one share.
            const { typeId = '', name } = headOf(share.headId) ?? {};
            return [
              typeId,
              {
                typeId,
                headName: name,
                installmentAmount: inRupees(share.amount),
                installmentBalanceAmount: inRupees(balanceOf(share)),
              },
            ];
          }),
        ),
        templateId: structures.find(({ heads }) => heads.some(({ id }) => id === row.shares?.[0]?.headId))
          ?.id,
        dueDate: day(row.due),
        totalApplicableInstallmentAmount: inRupees(row.amount),
        totalApplicableInstallmentBalanceAmount: inRupees(balanceOf(row)),
      })),
      feeStructureData: Object.fromEntries(
        structures
          .filter(({ heads }) => !heads.some(({ id }) => inInstallments.has(id)))
          .map(({ id, name, heads }) => [
            id,
            {
              templateId: id,
              templateName: name,
              headWiseObject: Object.fromEntries(
                heads.map((head) => [
                  head.typeId,
                  {
                    typeId: head.typeId,
                    headName: head.name,
                    amount: inRupees(head.amount),
                    balanceAmount: inRupees(balanceOf(head)),
                  },
                ]),
              ),
            },
          ]),
      ),
      installmentRulesObject: Object.fromEntries(
        structures.map(({ id }) => [id, { 2: { allow_full_payment: 'no', min_amount: 25 } }]),
      ),
      fineCalculationData: bySemester((row) => ({
        payableFine: inRupees(fineDue(row)),
        dueDaysCount: Math.max(0, Math.round((world.inDays(0).getTime() - row.due.getTime()) / 86_400_000)),
        flag: 'date_range',
        dueDateObj:
          row.fine > 0 ? [{ startDay: 1, endDay: 30, fineAmount: inRupees(row.fine), fineType: 4 }] : [],
      })),
      linkedBankIdObject: {},
      sid: group?.streamId,
      gid: group?.id,
    },
  });
}

const ofInstitute = <T extends { instituteId: string }>(list: readonly T[], id: unknown) =>
  list.filter(({ instituteId }) => sameId(instituteId, id));

export const fees: Handlers = {
  'api-app/fees/V1/Installment/installment.php': {
    checkStudentInstallmentWiseAccess: ofLearner(({ payload, world }) => {
      // The id is made text before the lookup, because `has` does not convert: the number 311
      // would not match '311'.
      const blocked = world.settings.blockedForFees.has(String(payload.student_id));
      return ok({ data: { installment: { block_software_access: blocked ? 'yes' : 'no' } } });
    }),
  },
  'api-app/fees/feesLearner.php': {
    GetFeesConfiguration: ({ world }) => ok({ ...feeSwitches(world) }),
    getLearnerFeesDashboardCountDetails: ofLearner((asked) => ok({ data: summary(asked) })),
    getUserFeesDetailsForselectedYears: ofLearner(feesOfYear),
    getDirectPaymentFeeStructure: ofLearner(({ payload, world }) => {
      // Unlike `feesOfYear`, this answers for each year in the array. The fees offered depend on
      // the year alone, not on the learner.
      const years = payload.selectedYearArray.map((yearId: string) => {
        const offered = optionalFees(world).filter((fee) => sameId(fee.yearId, yearId));
        // `id` is taken out of the spread and returned as `structure`, which the grouping below
        // relies on.
        const heads = offered.map(({ id, name, amount, ...fee }) => ({
          ...fee,
          structure: id,
          feeHeadName: name,
          amount: inRupees(amount),
          gatewayDetails: gatewayDetails('1'),
        }));
        // Several heads may belong to one structure, so the ids are made unique before grouping.
        // Heads of structures A, A and B give two entries, the first with two heads and the second
        // with one.
        const ids = [...new Set(heads.map(({ structure }) => structure))];
        const list = ids.map((id) => [
          id,
          { feeHeadList: heads.filter(({ structure }) => structure === id) },
        ]);
        return [yearId, Object.fromEntries(list)];
      });
      return ok({ data: Object.fromEntries(years) });
    }),
    getStudentAssignedStreams: own(
      'studentId',
      ({ payload, world }) => {
        const learner = byId(world.learners, payload.studentId);
        const years = payload.academicYearList.map((yearId: string) => {
          // An unknown learner, or a year the learner has no entry for, falls back to no groups,
          // so each year asked for still gets its key, with an empty object.
          const ids = learner?.years.find((year) => sameId(year.yearId, yearId))?.groupIds ?? [];
          const groups = world.groups.filter(({ id }) => ids.includes(id));
          return [
            yearId,
            Object.fromEntries(
              groups.map((group) => [
                group.id,
                {
                  streamId: group.streamId,
                  streamName: byId(world.streams, group.streamId)?.name,
                  groupId: group.id,
                  groupName: group.name,
                },
              ]),
            ),
          ];
        });
        return ok({ data: Object.fromEntries(years) });
      },
      'parents',
    ),
  },
  'api-app/fees/V1/feesLearner.php': {
    fetchLearnerFeesDashboardCountDetails: ofLearner((asked) => {
      // A learner without an entry has no excess, which counts as 0. The key is text, hence the
      // conversion of the id.
      const excess = excessAmounts(asked.world).get(String(asked.payload.student_id)) ?? 0;
      return ok({ data: { ...summary(asked), excessAmount: inRupees(excess) } });
    }),
    fetchUserFeesDetailsForselectedYears: ofLearner((asked) => {
      const excess = excessAmounts(asked.world).get(String(asked.payload.student_id)) ?? 0;
      // The excess is set beside `data`, at the top level of the finished answer, whereas the
      // dashboard action above puts its own inside `data`.
      return { ...feesOfYear(asked), previousExcessAmount: inRupees(excess) };
    }),
  },
  'api-app/fees/V1/QuickCollect/feesHeadWiseCollection.php': {
    FetchHeadWiseStudentFeesDetails: own('studentId', headWiseFees),
  },
  'api-app/fees/fees.php': {
    GetFeesBankAccountList: ({ payload }) => ok(listed(ofInstitute(bankAccounts, payload.iid), 'id')),
  },
  'api-app/fees/V1/Setting/feesPaymentGateway.php': {
    FetchFeesPaymentGatewayAccountList: ({ payload }) =>
      ok({
        status: 'success',
        data: Object.fromEntries(
          ofInstitute(gatewayAccounts, payload.iid).map(({ id, company, name }) => [
            id,
            { paymentGatewayCompany: company, accountName: name },
          ]),
        ),
      }),
  },
};
