import { Problem, readNow } from '@/api';
import { formatDate, readTime } from '@/basics';
import { pickedOf, type ShownFile } from '@/components';
import type { Account, Id } from '@/storage';
import type { DayType } from '../records';
import {
  daysOf,
  isPunched,
  type LeaveForm,
  type LeaveType,
  minutesBetween,
  openSessions,
  problemsOf,
} from '../rules';
import type { LeaveService } from '../service';
import {
  getPaidDays,
  getPeriodSessions,
  getPunchedDays,
  getRestriction,
  type LeaveToSend,
  type Period,
  type Restriction,
} from './requests';

export type FilledForm = LeaveForm & { files: ShownFile[] };

/** A short leave is one by its type; for any other the day type is chosen. */
const dayTypeIn = ({ dayType }: Pick<LeaveForm, 'dayType'>, type?: LeaveType): DayType | '' =>
  type?.isShort ? 'shortleave' : dayType === 'shortleave' ? '' : dayType;

/** The days that the form names, once they can be asked about. */
export function periodOf(form: LeaveForm, type?: LeaveType): Period | undefined {
  const dayType = dayTypeIn(form, type);
  const days = daysOf(form.from, form.to, dayType);
  return days > 0 && dayType ? { from: form.from, to: form.to, dayType, days } : undefined;
}

const refuse = (message: string): never => {
  throw new Problem('refused', { message });
};

/** Applications name a time as "9:5", changes as "09:05 AM". */
function startIn(form: LeaveForm, isChange: boolean) {
  const time = readTime(form.start);
  if (!time) return '';
  return isChange ? formatDate(form.start, 'hh:mm A') : `${time.hours}:${time.minutes}`;
}

interface Sending {
  account: Account;
  service: LeaveService;
  /** It stands already. */
  isChange: boolean;
}

/** Judges the form by the rules that have just been read: whoever is quick has sent it before they were known. */
function judge(form: FilledForm, type: LeaveType, rules?: Restriction) {
  const errors = problemsOf(form, {
    type,
    needsFile: rules?.needsFile ?? false,
    needsColleagues: rules?.needsColleagues ?? false,
    hasFile: form.files.length > 0,
    most: rules?.most,
    extraDays: [form.extraDay],
  });
  const message = Object.values(errors ?? {}).find(Boolean);
  if (message) throw new Problem('refused', { message, errors });
}

/**
 * Asks the portal about exactly what the form shows, just before it is sent: whether the leave is possible, how its days
 * split into paid and unpaid ones, and whether the lessons are taken over. What can't be found out isn't sent.
 */
export async function readyToSend(
  { account, service, isChange }: Sending,
  form: FilledForm,
  type: LeaveType,
): Promise<LeaveToSend> {
  const period = periodOf(form, type) ?? refuse('Please select leave from date.');
  const minutes = type.isShort ? (minutesBetween(form.start, form.end) ?? 0) : 0;
  const [restriction, sessions, paidDays] = await Promise.all([
    service.isNewer || !isChange
      ? readNow(getRestriction(account, service, period, type, minutes)).catch((error) => {
          if (!service.isNewer && error instanceof Problem && error.kind === 'refused') return undefined;
          throw error;
        })
      : undefined,
    service.mustTransfer ? readNow(getPeriodSessions(account, period)) : [],
    !service.isNewer || isChange ? readNow(getPaidDays(account, period, type.id)) : undefined,
  ]);
  // The older service judges its types itself: the check may not know them.
  if (service.isNewer && restriction?.refusal) refuse(restriction.refusal);
  judge(form, type, restriction);
  if (openSessions(sessions).length > 0) refuse('Please transfer the sessions before applying for leave.');
  if (restriction?.notAfterPunch && isPunched(await readNow(getPunchedDays(account, period)), period.dayType))
    refuse('You already have biometric punch records on the mentioned dates.');
  return {
    ...period,
    days: !isChange && service.isNewer && restriction ? restriction.days : period.days,
    typeId: type.id,
    version: type.version,
    reason: form.reason,
    minutes,
    start: startIn(form, isChange),
    extraDay: type.isCompensatory ? form.extraDay : '',
    paid: paidDays?.paid ?? restriction?.paid ?? ('' as Id),
    unpaid: paidDays?.unpaid ?? restriction?.unpaid ?? ('' as Id),
    approverIds: restriction?.approverIds ?? [],
    file: pickedOf(form.files)[0],
  };
}
