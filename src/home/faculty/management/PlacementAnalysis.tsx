import { useLoad } from '@/api';
import { Loaded, Section } from '@/components';
import { useStored } from '@/storage';
import { FigureCards } from './FigureCards';
import { getPlacement, type Scope } from './requests';

export function PlacementAnalysis({ scope }: { scope: Scope }) {
  const students = useLoad(getPlacement(useStored().facultyData, scope));
  return (
    <Section title="Students">
      <Loaded load={students}>{(rows) => <FigureCards answer={rows} />}</Loaded>
    </Section>
  );
}
