import { useLoad } from '@/api';
import { Section } from '@/components';
import { useStored } from '@/storage';
import { FigureCards } from './FigureCards';
import { Loaded } from './Loaded';
import { getPlacement, type Scope } from './requests';

export function PlacementAnalysis({ scope }: { scope: Scope }) {
  const students = useLoad(getPlacement(useStored().facultyData, scope));
  return (
    <Section title="Students">
      <Loaded load={students}>{(rows) => <FigureCards answer={rows} />}</Loaded>
    </Section>
  );
}
