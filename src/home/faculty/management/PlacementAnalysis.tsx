import { Section } from '@/components';
import { FigureCards } from './FigureCards';
import { Loaded } from './Loaded';
import { type Scope, usePlacement } from './requests';

export function PlacementAnalysis({ scope }: { scope: Scope }) {
  const students = usePlacement(scope);
  return (
    <Section title="Students">
      <Loaded load={students}>{(rows) => <FigureCards answer={rows} />}</Loaded>
    </Section>
  );
}
