import { writeDay } from '@/basics';
import { FilterDateSelection } from '@/components';

interface Props {
  /** "YYYY-MM-DD", or an empty text. */
  from: string;
  to: string;
  onChange: (days: { from: string } | { to: string }) => void;
}

/** The days between which a learner looks for something, in a `FilterRow`. */
export const DaysBetween = ({ from, to, onChange }: Props) => (
  <>
    <FilterDateSelection label="From Date" currentSelected={from} onSelect={(from) => onChange({ from })} />
    <FilterDateSelection
      label="To Date"
      currentSelected={to}
      minDate={from || writeDay(new Date())}
      onSelect={(to) => onChange({ to })}
    />
  </>
);
