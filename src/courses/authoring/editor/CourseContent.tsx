import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isDone, reload, useAction, useLoad } from '@/api';
import { confirm, show, toast } from '@/basics';
import {
  Button,
  colors,
  List,
  Loaded,
  Menu,
  type MenuItem,
  ProgressDialog,
  Screen,
  space,
  Text,
} from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { CourseSubUnit, CourseUnit } from '../../content';
import { KindChooser } from './KindChooser';
import {
  changeWords,
  contentsChanges,
  deleteSubUnit,
  deleteUnit,
  findInCourse,
  getWrittenCourse,
  refuseFilled,
  type WrittenCourse,
} from './requests';
import { StatusRequest } from './StatusRequest';
import { WrittenUnit } from './WrittenUnit';

/** A course as its author builds it: its units with what they hold, and the ways to all that belongs to it. */
export default function CourseContent() {
  const { courseId } = useParams<'CourseContentScreen'>();
  const load = useLoad(getWrittenCourse(useAccount(), courseId));
  const addUnit = () => void go('CourseUnitScreen', { courseId });
  return (
    <Screen ownScroll footer={<Button full icon="plus" label="Add Unit" onPress={addUnit} />}>
      {load.value ? (
        <Units course={load.value} refreshing={load.refreshing} refresh={load.refresh} />
      ) : (
        <View style={styles.waiting}>
          <Loaded load={load}>{() => null}</Loaded>
        </View>
      )}
    </Screen>
  );
}

interface Deletion {
  unit: CourseUnit;
  subUnit?: CourseSubUnit;
}

function useDeletion() {
  const { courseId } = useParams<'CourseContentScreen'>();
  const account = useAccount();
  const [text, setText] = useState('');
  const deleting = useAction({
    rowOf: ({ unit, subUnit }: Deletion) => subUnit?.subUnitId ?? unit.unitId,
    before: async ({ unit, subUnit }) => (subUnit ? undefined : refuseFilled(account, courseId, unit)),
    ask: ({ unit, subUnit }) =>
      subUnit
        ? deleteSubUnit(account, courseId, subUnit.subUnitId, subUnit.SubUnitType)
        : deleteUnit(account, courseId, unit.unitId),
    accept: isDone,
    arrived: ({ unit, subUnit }) =>
      findInCourse(account, courseId, ({ units }) => {
        const left = units.find(({ unitId }) => unitId === unit.unitId);
        return (
          !left || (!!subUnit && !left.subUnits.some(({ subUnitId }) => subUnitId === subUnit.subUnitId))
        );
      }),
    changes: contentsChanges,
    done: ({ message }) => show(toast(message ?? 'Deleted')),
    failed: () => void reload(...contentsChanges),
    words: changeWords(),
  });
  const remove = async (what: Deletion) => {
    const kind = what.subUnit ? 'Subunit' : 'Unit';
    const sure = await confirm({
      title: what.subUnit?.Name ?? what.unit.unitName,
      message: `Are you sure you want to delete this ${kind}?`,
      yes: 'Yes',
    });
    if (!sure) return;
    setText(`Deleting the ${kind}.`);
    await deleting.run(what);
  };
  return { remove, text, running: deleting.running };
}

const toggle = (ids: string[], id: string) =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];

interface Props {
  course: WrittenCourse;
  refreshing: boolean;
  refresh: () => void;
}

function Units({ course, refreshing, refresh }: Props) {
  const { courseId, courseRole = '' } = useParams<'CourseContentScreen'>();
  const { units } = course;
  const [closed, setClosed] = useState<string[]>([]);
  /** In the order of ticking. Whatever changes in the course takes the ticks away. */
  const [ticks, setTicks] = useState<{ of: WrittenCourse; ids: string[] }>({ of: course, ids: [] });
  const ticked = ticks.of === course ? ticks.ids : [];
  const [asking, setAsking] = useState(false);
  /** The unit that something is added to. */
  const [filled, setFilled] = useState<CourseUnit>();
  const deletion = useDeletion();
  useCourseMenu(course.courseTitle);

  const changeStatus = () =>
    ticked.length > 0 ? setAsking(true) : show(toast('Add/Select Unit before changing the status.'));

  return (
    <View style={styles.all}>
      <View style={styles.status}>
        <Text style={styles.words}>
          {'Status: '}
          <Text kind="strong">{course.courseStatus}</Text>
        </Text>
        {courseRole.toLowerCase() !== 'collaborator' && (
          <Button kind="plain" label="Change status" onPress={changeStatus} />
        )}
      </View>
      <View style={styles.all}>
        <List
          rows={units}
          keyOf={({ unitId }) => unitId}
          header={<Text kind="heading" role="heading">{`Add Content - ${course.courseTitle}`}</Text>}
          emptyText="Please click on '+' icon to add content in the course."
          refreshing={refreshing}
          refresh={refresh}
          renderRow={(unit, at) => (
            <WrittenUnit
              courseId={courseId}
              unit={unit}
              number={at + 1}
              open={!closed.includes(unit.unitId)}
              onToggle={() => setClosed(toggle(closed, unit.unitId))}
              ticked={ticked.includes(unit.unitId)}
              onTick={() => setTicks({ of: course, ids: toggle(ticked, unit.unitId) })}
              onAdd={() => setFilled(unit)}
              onDelete={(subUnit) => void deletion.remove({ unit, subUnit })}
            />
          )}
        />
      </View>
      <KindChooser
        unit={filled}
        onClose={() => setFilled(undefined)}
        onChoose={(kind, { unitId }) => void go('CourseSubUnitScreen', { courseId, unitId, kind })}
      />
      <StatusRequest
        course={course}
        unitIds={ticked}
        open={asking}
        onClose={() => setAsking(false)}
        onSent={() => setTicks({ of: course, ids: [] })}
      />
      <ProgressDialog open={deletion.running} text={deletion.text} />
    </View>
  );
}

/** The ways from a course to all that belongs to it. */
function useCourseMenu(courseTitle: string) {
  const { courseId } = useParams<'CourseContentScreen'>();
  const navigation = useNavigation();
  useLayoutEffect(() => {
    const items: MenuItem[] = [
      {
        label: 'Course Preview',
        icon: 'eye',
        onPress: () => void go('CoursePreviewScreen', { courseId }),
      },
      {
        label: 'Configure Course',
        icon: 'cog',
        onPress: () => void go('ConfigureCourseScreen', { courseId }),
      },
      {
        label: 'Link Unit to Syllabus',
        icon: 'link',
        onPress: () => void go('LinkUnitToSyllabusScreen', { courseId, courseTitle }),
      },
      {
        label: 'Learners',
        icon: 'users',
        onPress: () => void go('LearnersTopNavigatorScreen', { courseId, courseTitle }),
      },
      {
        label: 'Course Collaboration',
        icon: 'handshake',
        onPress: () => void go('CollaborationRequestSentScreen', { courseId }),
      },
      {
        label: 'Q & A',
        icon: 'comments',
        onPress: () => void go('CourseQnAScreen', { courseId, courseTitle, courseSide: true }),
      },
    ];
    navigation.setOptions({ headerRight: () => <Menu label="Course" icon="bars" items={items} /> });
  }, [navigation, courseId, courseTitle]);
}

const styles = StyleSheet.create({
  all: { flex: 1 },
  waiting: { padding: space.page, gap: space.medium },
  status: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: space.page,
    backgroundColor: colors.card,
    borderBottomWidth: 1,
    borderBottomColor: colors.line,
  },
  words: { flex: 1, paddingVertical: space.medium },
});
