import { minutesBetween, periodProblem } from '../rules';
import type { RegularizationForm } from './requests';

type Problems = Partial<Record<keyof RegularizationForm | 'files', string>>;

interface Demands {
  /** One day that was raised before, whose times may be left as they are. */
  isChange: boolean;
  ofTeam: boolean;
  needsFile: boolean;
  hasFile: boolean;
}

/** What is wrong with the form, in the order in which it is told. */
export function problemsOf(form: RegularizationForm, demands: Demands): Problems | undefined {
  const { isChange, ofTeam, needsFile, hasFile } = demands;
  const found: Problems = {};
  if (!form.from)
    found.from = isChange ? 'Please select from regularization date.' : 'Please select from date.';
  if (!isChange && !form.to) found.to = 'Please select to date.';
  const wrongWay = !isChange && periodProblem(form);
  if (wrongWay) found.from = wrongWay;
  if (!form.inTime) found.inTime = 'Please select in time.';
  if (!form.outTime) found.outTime = 'Please select out time.';
  // A night shift, which only the institute can add, ends on the next day.
  if (!isChange && form.inTime && form.outTime && !minutesBetween(form.inTime, form.outTime))
    found.outTime = 'Out Time should be greater than In Time.';
  if (!form.typeId) found.typeId = 'Please select regularization type.';
  if (!form.reason) found.reason = 'Regularization reason cannot be empty..';
  if (needsFile && !hasFile) found.files = 'Regularization attachment cannot be empty..';
  if (ofTeam && !form.memberId) found.memberId = 'Please Select employee';
  return Object.keys(found).length > 0 ? found : undefined;
}
