import { type Handlers, ok, own } from '#portal/handlers';
import { sameId } from '#portal/lists';
import { day, readableDay } from '#portal/text';
import { part } from '#portal/world';

interface FeeAccount {
  learnerId: string;
  yearId: string;
  total: number;
  paid: number;
  /** The installment due next, for those who pay in installments. */
  installment?: { due: Date; balance: number; paid: number };
}

export const feeAccounts = part<FeeAccount[]>((world) => [
  {
    learnerId: '4117',
    yearId: '12',
    total: 92_000,
    paid: 50_000,
    installment: { due: world.inDays(12), balance: 18_000, paid: 4_000 },
  },
  { learnerId: '4117', yearId: '11', total: 88_000, paid: 88_000 },
  { learnerId: '4118', yearId: '12', total: 92_000, paid: 61_500.5 },
  { learnerId: '4302', yearId: '12', total: 95_000, paid: 0 },
  { learnerId: '7045', yearId: '32', total: 48_000, paid: 48_000 },
]);

export const feeModule = part(() => ({ shown: 'on' }));

export const fees: Handlers = {
  'api-app/fees/V1/Installment/installment.php': {
    checkStudentInstallmentWiseAccess: own(
      'student_id',
      ({ payload, world }) => {
        const blocked = world.settings.blockedForFees.has(String(payload.student_id));
        return ok({ data: { installment: { block_software_access: blocked ? 'yes' : 'no' } } });
      },
      'parents',
    ),
  },
  'api-app/fees/feesLearner.php': {
    GetFeesConfiguration: ({ world }) => ok({ display_fees_module: feeModule(world).shown }),
    getLearnerFeesDashboardCountDetails: own(
      'student_id',
      ({ payload, world }) => {
        const account = feeAccounts(world).find(
          ({ learnerId, yearId }) => sameId(learnerId, payload.student_id) && sameId(yearId, payload.aca_yr),
        );
        const { total = 0, paid = 0, installment } = account ?? {};
        return ok({
          data: {
            installment: installment
              ? {
                  Balance: installment.balance,
                  Paid: installment.paid,
                  installment_date: day(installment.due),
                  installmentDateReadable: readableDay(installment.due),
                }
              : {},
            AssignedFees: { totalAmount: total, balance: total - paid },
          },
        });
      },
      'parents',
    ),
  },
};
