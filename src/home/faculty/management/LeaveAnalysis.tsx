import { useLoad } from '@/api';
import { Choice, Loaded, Section } from '@/components';
import { Each } from './CardParts';
import { FigureCards } from './FigureCards';
import { DefaulterCard, KeyPersonCard } from './LeaveCards';
import { getAnalysis, getKeyPersonLeave, getLeaveDefaulters, type Scope } from './requests';

const months = 'January February March April May June July August September October November December'
  .split(' ')
  .map((label, at) => ({ label, value: at + 1 }));

interface Props {
  scope: Scope;
  /** Month of the defaulter list, from 1. */
  month: number;
  onMonth: (month: number) => void;
}

export function LeaveAnalysis({ scope, month, onMonth }: Props) {
  const leave = useLoad(getAnalysis<unknown>('LeaveAnalysis', scope, ({ data }) => data ?? {}));
  const known = leave.value !== undefined;
  const defaulters = useLoad({ ...getLeaveDefaulters(scope, month), when: known });
  const keyPersons = useLoad({ ...getKeyPersonLeave(scope), when: known });
  return (
    <Loaded load={leave}>
      {(figures) => (
        <>
          <Section title="Leave">
            <FigureCards answer={figures} />
          </Section>
          <Section title="Key Persons">
            <Loaded load={keyPersons}>
              {(rows) => <Each rows={rows}>{(person) => <KeyPersonCard person={person} />}</Each>}
            </Loaded>
          </Section>
          <Section title="Leave Defaulters">
            <Choice label="Month" hideLabel options={months} value={month} onChange={onMonth} />
            <Loaded load={defaulters}>
              {(rows) => <Each rows={rows}>{(person) => <DefaulterCard person={person} />}</Each>}
            </Loaded>
          </Section>
        </>
      )}
    </Loaded>
  );
}
