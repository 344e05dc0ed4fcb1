/*
 * Builds the values that the leave form starts with. `startOf` lays what `toldOf` finds in a leave
 * over the empty form, so a field the leave says nothing of keeps its empty value.
 */
import type { StaffLeave } from '../records';
import type { LeaveService } from '../service';
import type { FilledForm } from './checks';
import { typeOf } from './types';

const empty: FilledForm = {
  from: '',
  to: '',
  dayType: '',
  type: '',
  reason: '',
  start: '',
  end: '',
  extraDay: '',
  colleagues: [],
  files: [],
};

/** What the portal tells of a leave. */
export const toldOf = (service: LeaveService, leave: StaffLeave): Partial<FilledForm> => {
  const { from, to, dayType, reason, start, end, colleagues, file } = leave;
  const texts = { from, to, dayType, type: typeOf(leave, service).key, reason, start, end };
  // Empty texts are dropped, so spreading the result can't blank a field. An undefined `file`
  // leaves `files` out, while null gives an empty list.
  return {
    ...Object.fromEntries(Object.entries(texts).filter(([, text]) => text)),
    ...(colleagues && { colleagues }),
    ...(file !== undefined && { files: file ? [file] : [] }),
  };
};

/** The form as it opens: empty, or as the leave is. */
export const startOf = (service: LeaveService, leave?: StaffLeave): FilledForm => ({
  ...empty,
  ...(leave && toldOf(service, leave)),
});
