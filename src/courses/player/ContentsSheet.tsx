/*
 * Shows the items of a course in a sliding sheet, with a heading where a unit begins and marks for
 * the open and the completed ones. The parent keeps the state: a press only hands the item's place
 * to `onChoose`, and closing the sheet is the parent's task as well. The entry of the open item
 * scrolls the sheet to itself once it is laid out.
 */
import { Fragment, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { colors, corners, Icon, SlidingSheet, space, Text, touchSize, useScrollTo } from '@/components';
import { type CourseItem, titleOf } from './items';

interface Props {
  open: boolean;
  onClose: () => void;
  /**
   * Items of one unit have to stand together, since a heading depends on the item before: named
   * items of units 7, 7 and 8 get headings at places 0 and 2.
   */
  items: CourseItem[];
  /** The place of the one that is open. */
  at: number;
  /**
   * Without it, no entry is marked as completed.
   */
  isCompleted?: (item: CourseItem) => boolean;
  /**
   * Gets an index into `items`, counted from 0 like `at`.
   */
  onChoose: (at: number) => void;
}

/** Everything in a course, unit by unit, with the way to each item. It opens where one is. */
export const ContentsSheet = ({ items, at, isCompleted, onChoose, ...sheet }: Props) => (
  <SlidingSheet {...sheet} closeOnPressMask draggable label="Course Contents" contentStyle={styles.list}>
    {items.map((item, place) => (
      <Fragment key={item.key}>
        {/* What an older unit carries itself is called like the unit. */}
        {!!item.name && item.unitId !== items[place - 1]?.unitId && (
          <Text kind="note" tone="quiet" role="heading" style={styles.unit}>
            {item.unitName}
          </Text>
        )}
        <Entry
          item={item}
          isHere={place === at}
          completed={isCompleted?.(item) ?? false}
          onPress={() => onChoose(place)}
        />
      </Fragment>
    ))}
  </SlidingSheet>
);

interface EntryProps {
  item: CourseItem;
  isHere: boolean;
  completed: boolean;
  onPress: () => void;
}

function Entry({ item, isHere, completed, onPress }: EntryProps) {
  const scrollTo = useScrollTo();
  // Measured only after layout; the other entries get no handler, so a single one scrolls.
  const place = useRef<View>(null);
  return (
    <View ref={place} onLayout={isHere ? () => scrollTo(place.current) : undefined}>
      <Pressable
        role="button"
        aria-label={`${titleOf(item)}${completed ? ', completed' : ''}`}
        aria-current={isHere ? 'step' : undefined}
        onPress={() => onPress()}
        style={[styles.entry, isHere && styles.here]}
      >
        <Text kind={isHere ? 'strong' : 'text'} tone={isHere ? 'plain' : 'blue'} style={styles.name}>
          {titleOf(item)}
        </Text>
        {completed && <Icon name="check-circle" size={16} color={colors.green} />}
      </Pressable>
    </View>
  );
}

/**
 * The negative margin of an entry cancels its padding: names line up with the headings, while the
 * tint reaches further out.
 */
const styles = StyleSheet.create({
  list: { paddingHorizontal: space.page, paddingBottom: space.page },
  unit: { paddingTop: space.page, paddingBottom: space.tiny },
  entry: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    paddingVertical: space.small,
    paddingHorizontal: space.medium,
    marginHorizontal: -space.medium,
    borderRadius: corners.control,
  },
  here: { backgroundColor: colors.blueTint },
  name: { flex: 1 },
});
