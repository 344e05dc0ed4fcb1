import { Pressable, StyleSheet, View } from 'react-native';
import { show, toast } from '@/basics';
import { Button, Card, colors, Icon, Menu, type MenuItem, space, Text, touchSize } from '@/components';
import { go } from '@/navigation';
import { type CourseSubUnit, type CourseUnit, isApproved, isWaiting, type SubUnitType } from '../../content';
import { UnitStatus } from '../../UnitStatus';
import { Mark } from './Mark';
import { subUnitKinds } from './subUnitKinds';

interface Props {
  courseId: string;
  unit: CourseUnit;
  number: number;
  /** What it holds is shown. */
  open: boolean;
  onToggle: () => void;
  ticked: boolean;
  onTick: () => void;
  onAdd: () => void;
  /** Without a sub-unit: the whole unit. */
  onDelete: (subUnit?: CourseSubUnit) => void;
}

/** What has been approved can be deleted, but is changed only after it was taken back into work. */
const unlessApproved = (unit: CourseUnit, act: () => unknown) => () =>
  void (isApproved(unit)
    ? show(toast('Mark the Unit as "In progress" before making changes', 'long'))
    : act());

/** A unit of a course that is being written. */
export function WrittenUnit(props: Props) {
  const { courseId, unit, number, open, onToggle, ticked, onTick, onAdd, onDelete } = props;
  const { unitId, unitName, subUnits, ownItem } = unit;
  const title = `${number}. ${unitName}`;
  const edit = unlessApproved(unit, () => go('CourseUnitScreen', { courseId, unitId }));
  const menu: MenuItem[] = [
    ...(ownItem ? [] : [{ label: 'Edit', icon: 'pen' as const, onPress: edit }]),
    { label: 'Delete', icon: 'trash', danger: true, onPress: () => onDelete() },
  ];
  return (
    <Card style={styles.card}>
      <View style={styles.line}>
        <Mark
          role="checkbox"
          label={`Select ${title}`}
          on={ticked}
          disabled={isWaiting(unit)}
          onPress={onTick}
        />
        <Pressable role="button" aria-expanded={open} onPress={onToggle} style={styles.words}>
          <Text kind="heading">{title}</Text>
          <View style={styles.count}>
            <Text kind="note" tone="quiet">{`Subunit ${subUnits.length}`}</Text>
            <Icon name={open ? 'chevron-up' : 'chevron-down'} size={10} color={colors.quiet} />
          </View>
        </Pressable>
        <Menu label={`Unit ${number}`} items={menu} />
      </View>
      {open &&
        subUnits.map((subUnit, at) => (
          <SubUnitRow
            key={subUnit.subUnitId}
            {...{ courseId, unit, subUnit }}
            number={at + 1}
            onDelete={() => onDelete(subUnit)}
          />
        ))}
      <View style={[styles.line, styles.foot]}>
        <UnitStatus courseId={courseId} unit={unit} />
        {!ownItem && <Button kind="plain" icon="plus" label="Add" onPress={unlessApproved(unit, onAdd)} />}
      </View>
    </Card>
  );
}

interface RowProps extends Pick<Props, 'courseId' | 'unit' | 'number'> {
  subUnit: CourseSubUnit;
  onDelete: () => void;
}

const count = (number: number, name: string) => `${number} ${name}${number === 1 ? '' : 's'}`;

function SubUnitRow({ courseId, unit, subUnit, number, onDelete }: RowProps) {
  const { subUnitId, Name, SubUnitType, test, approximateLearningTime: minutes } = subUnit;
  const { unitId } = unit;
  // The portal may know kinds that can't be written here.
  const kind = subUnitKinds[SubUnitType as SubUnitType];
  const edit = unlessApproved(unit, () =>
    go('CourseSubUnitScreen', { courseId, unitId, subUnitId, kind: SubUnitType as SubUnitType }),
  );
  const write = unlessApproved(unit, () =>
    go('PrepareTestSubunitScreen', { courseId, unitId, testId: subUnitId, title: Name }),
  );
  const menu: MenuItem[] = [
    ...(test ? [{ label: 'Questions', icon: 'plus' as const, onPress: write }] : []),
    ...(kind ? [{ label: 'Edit', icon: 'pen' as const, onPress: edit }] : []),
    { label: 'Delete', icon: 'trash', danger: true, onPress: onDelete },
  ];
  const facts = [
    kind?.name,
    !test && minutes ? `${minutes} min` : '',
    test && count(test.questions.length, 'question'),
  ];
  return (
    <View style={[styles.line, styles.row]}>
      <Pressable
        role="button"
        disabled={!kind}
        // A test is mostly opened for its questions.
        onPress={test ? write : edit}
        style={({ pressed }) => [styles.line, styles.subUnit, pressed && { opacity: 0.6 }]}
      >
        <View style={styles.kind}>
          <Icon name={kind?.icon ?? 'file'} size={16} color={colors.blue} />
        </View>
        <View style={styles.words}>
          <Text>{`${number}. ${Name}`}</Text>
          <Text kind="note" tone="quiet">
            {facts.filter(Boolean).join(' · ')}
          </Text>
        </View>
      </Pressable>
      <Menu label={`Subunit ${number} of ${unit.unitName}`} items={menu} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 0, gap: 0 },
  line: { flexDirection: 'row', alignItems: 'center' },
  words: { flex: 1, justifyContent: 'center', minHeight: touchSize, paddingVertical: space.small },
  count: { flexDirection: 'row', alignItems: 'center', gap: space.tiny + 2 },
  row: { borderTopWidth: 1, borderTopColor: colors.line },
  subUnit: { flex: 1 },
  kind: { width: touchSize, alignItems: 'center' },
  foot: {
    justifyContent: 'space-between',
    borderTopWidth: 1,
    borderTopColor: colors.line,
    paddingLeft: space.medium,
  },
});
