import { FilterDateSelection } from './FilterDateSelection';

interface Props {
  /** "YYYY-MM-DD", or an empty text. */
  from: string;
  to: string;
  /** Given the picked day, or an empty text when it was taken away. */
  onFrom: (day: string) => void;
  onTo: (day: string) => void;
  labels?: readonly [from: string, to: string];
}

/** The first and the last day of a time, in a `FilterRow`. */
export const FilterPeriod = ({ from, to, onFrom, onTo, labels = ['From Date', 'To Date'] }: Props) => (
  <>
    <FilterDateSelection label={labels[0]} currentSelected={from} maxDate={to} onSelect={onFrom} />
    <FilterDateSelection label={labels[1]} currentSelected={to} minDate={from} onSelect={onTo} />
  </>
);
