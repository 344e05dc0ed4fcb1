/*
 * Narrows a list of sessions by date range and attendance. The filter value belongs to the parent:
 * each field reports a copy with its own part changed, and passes tests one session against that
 * value. Only whether the dialog is open is kept here.
 */
import { useState } from 'react';
import { Button, Choice, DateField, Dialog } from '@/components';
import type { LearnerSession } from '../sessions';

export interface ClassFilterValue {
  /** "YYYY-MM-DD"; empty for no bound. */
  from: string;
  to: string;
  attendance: string;
}

/**
 * Empty strings throughout let each session pass; Clear goes back to this value.
 */
export const noClassFilter: ClassFilterValue = { from: '', to: '', attendance: '' };

/**
 * The values are lower case because passes lowers the session's attendance before comparing, so
 * "Not Yet Updated" matches "Not yet updated".
 */
const statuses = ['Not yet updated', 'Absent'].map((label) => ({ label, value: label.toLowerCase() }));

/**
 * Both bounds are included. Dates are compared as text, which follows the calendar only while
 * year, month and day stand in this order with leading zeros: "2024-09-30" comes before
 * "2024-10-01".
 */
export const passes = (
  { date, attendance: given }: LearnerSession,
  { from, to, attendance }: ClassFilterValue,
) => (!from || date >= from) && (!to || date <= to) && (!attendance || given.toLowerCase() === attendance);

interface Props {
  value: ClassFilterValue;
  onChange: (value: ClassFilterValue) => void;
  /** Where the attendance is hidden, it can't be looked for either. */
  byAttendance: boolean;
}

export function ClassFilter({ value, onChange, byAttendance }: Props) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  // One filled field is enough to change the button's label to "Filtered".
  const active = Object.values(value).some(Boolean);
  return (
    <>
      <Button
        kind="tint"
        icon="filter"
        label={active ? 'Filtered' : 'Filter'}
        onPress={() => setOpen(true)}
      />
      <Dialog
        open={open}
        onClose={close}
        title="Filter"
        action={{ label: 'Apply', onPress: close }}
        cancel={{
          label: 'Clear',
          // Clear has to report a change before closing, whereas Apply merely closes, since the
          // fields have already reported theirs.
          onPress: () => {
            onChange(noClassFilter);
            close();
          },
        }}
      >
        <DateField
          label="From Date"
          value={value.from}
          to={value.to}
          onChange={(from) => onChange({ ...value, from })}
        />
        <DateField
          label="To Date"
          value={value.to}
          from={value.from}
          onChange={(to) => onChange({ ...value, to })}
        />
        {byAttendance && (
          <Choice
            label="Attendance"
            options={statuses}
            value={value.attendance}
            onChange={(attendance) => onChange({ ...value, attendance })}
          />
        )}
      </Dialog>
    </>
  );
}
