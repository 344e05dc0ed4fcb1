import { foundNew, isDone, readNow, useLoad } from '@/api';
import { isSameText, show, toast } from '@/basics';
import { Button, ProgressDialog, Screen, TextField } from '@/components';
import { useKeptForm, useParams, useSaving } from '@/navigation';
import { useAccount } from '@/storage';
import type { CourseUnit } from '../../content';
import { changeWords, contentsChanges, getWrittenCourse, saveUnit, type UnitTexts } from './requests';
import { Stored } from './Stored';
import { useFormPage } from './useFormPage';

/** Adds a unit to a course, or changes what one is called. */
export default function UnitForm() {
  const { courseId, unitId } = useParams<'CourseUnitScreen'>();
  const course = useLoad({
    ...getWrittenCourse(useAccount(), courseId),
    when: unitId !== undefined,
    onReturn: false,
  });
  const close = useFormPage(unitId ? 'Update Unit' : 'Add Unit');
  if (!unitId) return <Fields close={close} />;
  return (
    <Stored load={course} find={({ units }) => units.find((one) => one.unitId === unitId)}>
      {(unit) => <Fields unit={unit} close={close} />}
    </Stored>
  );
}

interface Props {
  /** The one that is changed. */
  unit?: CourseUnit;
  close: () => void;
}

const textsOf = (unit?: CourseUnit): UnitTexts => ({
  title: unit?.unitName ?? '',
  description: unit?.unitDescription ?? '',
});

function Fields({ unit, close }: Props) {
  const { courseId, unitId } = useParams<'CourseUnitScreen'>();
  const account = useAccount();
  const form = useKeptForm({
    name: `courseUnit.${courseId}.${unitId ?? ''}`,
    keep: (typed) => typed,
    start: textsOf(unit),
    check({ title, description }) {
      if (title.trim().length < 5) return { title: 'Unit title should have 5 to 150 characters.' };
      return { description: description.trim() ? undefined : 'Unit description cannot be empty.' };
    },
  });
  const unitsNow = async () => (await readNow(getWrittenCourse(account, courseId))).units;
  const saving = useSaving<UnitTexts, CourseUnit>({
    form,
    record: unit,
    valuesOf: textsOf,
    now: async ({ unitId }) => (await unitsNow()).find((one) => one.unitId === unitId),
    ask: (texts, unit) => saveUnit(account, courseId, unit?.unitId, texts),
    added: foundNew({
      rows: unitsNow,
      idOf: ({ unitId }) => unitId,
      isSent: ({ unitName }, { title }) => isSameText(unitName, title),
    }),
    accept: (reply, unit) =>
      isDone(reply) || (!unit && reply.success === 'true' && reply.unitNameExists === 'no'),
    changes: contentsChanges,
    done({ message }) {
      show(toast(message ?? 'Saved'));
      close();
    },
    words: changeWords(),
  });
  return (
    <Screen
      footer={<Button full label="Save" loading={saving.running} onPress={() => form.submit(saving.run)} />}
    >
      <TextField
        label="Title"
        required
        placeholder="Enter unit title"
        maxLength={150}
        note="(Should have 5 to 150 characters)"
        {...form.field('title')}
      />
      <TextField
        label="Description"
        required
        multiline
        placeholder="Enter unit description"
        maxLength={250}
        note="(250 characters)"
        {...form.field('description')}
      />
      <ProgressDialog open={saving.running} text={unitId ? 'Updating unit details' : 'Adding new unit'} />
    </Screen>
  );
}
