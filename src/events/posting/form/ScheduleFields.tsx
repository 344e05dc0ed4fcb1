import { show, toast } from '@/basics';
import { DateField, Grid, TextField, TimeField } from '@/components';
import { endProblem, noSlot, type Slot, slotProblem, withStart } from './eventForm';
import { Rows, type RowsProps } from './Rows';

/** The days of an event with their times. */
export const ScheduleFields = (
  props: Pick<RowsProps<Slot>, 'value' | 'onChange' | 'onRemove' | 'error' | 'attempt'>,
) => (
  <Rows
    {...props}
    title="Schedule"
    addLabel="Add Day"
    removeLabel="Remove Day"
    none={noSlot}
    problemOf={slotProblem}
    renderFields={(slot, change) => (
      <>
        <DateField
          required
          label="Date"
          placeholder="Enter date"
          value={slot.date}
          onChange={(date) => change({ ...slot, date })}
        />
        <Grid>
          <TimeField
            required
            label="Start Time"
            placeholder="Select"
            value={slot.startTime}
            onChange={(time) => change(withStart(slot, `${time}:00`))}
          />
          <TimeField
            required
            label="End Time"
            placeholder="Select"
            value={slot.endTime}
            onChange={(time) => {
              const problem = endProblem(slot, time);
              if (problem) show(toast(problem));
              else change({ ...slot, endTime: `${time}:00` });
            }}
          />
        </Grid>
        <TextField
          multiline
          label="Schedule Description"
          maxLength={250}
          value={slot.scheduleDescription}
          onChange={(scheduleDescription) => change({ ...slot, scheduleDescription })}
        />
      </>
    )}
  />
);
