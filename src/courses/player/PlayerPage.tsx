import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ProgressBar, Screen, Status, Steps, space, Text, viewChanged } from '@/components';
import { useStaysInView } from '@/navigation';
import { percentText } from '../percentText';
import { ContentsSheet } from './ContentsSheet';
import { fillsPage, ItemView } from './ItemView';
import { type CourseItem, titleOf } from './items';
import { SoundCard } from './SoundCard';
import { useSound } from './useSound';

interface Props {
  items: CourseItem[];
  at: number;
  /** `back` only looks at an earlier item; the other moves take one up. */
  onMove: (at: number, how: 'back' | 'next' | 'chosen') => void;
  isCompleted?: (item: CourseItem) => boolean;
  renderTest: (item: CourseItem) => ReactNode;
  onOpenLink?: (link: string) => void;
  /** How much of the course is completed, in per cent. */
  completion?: number;
  /** A sound plays on while the next item is shown. */
  soundGoesOn?: boolean;
}

/** A course item by item: each where it stands, with the way to the others at the foot. */
export function PlayerPage({
  items,
  at,
  onMove,
  isCompleted,
  renderTest,
  onOpenLink,
  completion,
  soundGoesOn,
}: Props) {
  const [listOpen, setListOpen] = useState(false);
  const sound = useSound();
  // A lesson that is there can be studied to its end, and the clock of a test goes on.
  useStaysInView();
  const item = items[at];
  if (!item) return null;

  const step = (next: number) => {
    const how = next > at ? 'next' : 'back';
    if (how === 'back' || !soundGoesOn) sound.stop();
    // A double tap would complete an item that nobody has seen.
    viewChanged();
    onMove(next, how);
  };
  const choose = (next: number) => {
    if (!soundGoesOn) sound.stop();
    setListOpen(false);
    onMove(next, 'chosen');
  };
  const heard = sound.now?.item;
  const content = (
    <>
      {completion !== undefined && (
        <View style={styles.head}>
          <Text kind="note" tone="quiet">{`${percentText(completion)}% Completed`}</Text>
          <ProgressBar value={completion / 100} label="Your Progress" />
        </View>
      )}
      <View style={styles.head}>
        {!!item.name && (
          <Text kind="note" tone="quiet">
            {item.unitName}
          </Text>
        )}
        <Text kind="title" role="heading">
          {titleOf(item)}
        </Text>
        {isCompleted?.(item) && <Status word="Completed" tone="green" icon="check" />}
      </View>
      {heard && heard.key !== item.key && <SoundCard item={heard} sound={sound} />}
      {item.kind === 'TEST' ? (
        renderTest(item)
      ) : (
        <ItemView item={item} sound={sound} onOpenLink={onOpenLink} />
      )}
    </>
  );
  const fills = fillsPage(item);
  return (
    <>
      <Screen
        // Each item starts at its top.
        key={item.key}
        ownScroll={fills}
        footer={
          <Steps
            at={at}
            count={items.length}
            onMove={step}
            all="course contents"
            onAll={() => setListOpen(true)}
            nextKind={item.kind === 'TEST' ? 'tint' : 'filled'}
          />
        }
      >
        {fills ? <View style={styles.filled}>{content}</View> : content}
      </Screen>
      <ContentsSheet
        open={listOpen}
        onClose={() => setListOpen(false)}
        items={items}
        at={at}
        isCompleted={isCompleted}
        onChoose={choose}
      />
    </>
  );
}

const styles = StyleSheet.create({
  head: { gap: space.tiny },
  filled: { flex: 1, padding: space.page, gap: space.medium },
});
