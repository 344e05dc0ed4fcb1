import { Card, Figures, Text } from '@/components';
import { Each } from './CardParts';
import { figureGroups } from './records';

/** Counts that the portal names by itself, a card for each record. */
export function FigureCards({ answer }: { answer: unknown }) {
  return (
    <Each rows={figureGroups(answer)}>
      {({ title, figures }) => (
        <Card>
          {!!title && <Text kind="heading">{title}</Text>}
          <Figures figures={figures} columns={figures.length % 3 === 0 ? 3 : 2} />
        </Card>
      )}
    </Each>
  );
}
