import { useEffect, useState } from 'react';
import { foundNew, isDone, readNow, useLoad, useUploadProgress } from '@/api';
import { isSameText, show, toast } from '@/basics';
import {
  Button,
  FilesField,
  type Judged,
  NumberField,
  ProgressDialog,
  pickedOf,
  Screen,
  TextField,
} from '@/components';
import { useKeptForm, useParams, useSaving, useStaysInView } from '@/navigation';
import type { PickedFile } from '@/platform/files';
import { useAccount } from '@/storage';
import type { CourseContents, CourseSubUnit } from '../../content';
import { askLms } from '../../requests';
import { changeWords, contentsChanges, getWrittenCourse } from './requests';
import { Stored } from './Stored';
import { emptySubUnit, endingOf, problemOf, type SubUnitValues, subUnitRequest, valuesOf } from './subUnit';
import { type FileOfKind, subUnitKinds } from './subUnitKinds';
import { useFormPage } from './useFormPage';

const largest = 50_000_000;

const formats = ({ endings }: FileOfKind) =>
  `Allowed File Format ${endings.map((ending) => `.${ending}`).join(', ')}`;

/** Not every device keeps to the kinds that it is asked to offer. */
function problemOfFile(kind: FileOfKind, { name, type, size }: PickedFile) {
  if (!kind.types.includes(type) && !kind.endings.includes(endingOf(name)?.toLowerCase() ?? ''))
    return formats(kind);
  if (size === 0) return 'This file is empty.';
  return (size ?? 0) > largest ? 'File size should not be greater than 50 MB.' : undefined;
}

const judgeFor =
  (kind: FileOfKind) =>
  ([picked]: PickedFile[]): Judged => {
    const problem = picked && problemOfFile(kind, picked);
    if (problem) return { accepted: [], said: [toast(problem, 'long')] };
    return { accepted: picked ? [picked] : [], said: [] };
  };

const subUnitsIn = (course: CourseContents, unitId: string) =>
  course.units.find((unit) => unit.unitId === unitId)?.subUnits ?? [];

/** Adds a sound, a video, a document, a link or a test to a unit, or changes one. */
export default function SubUnitForm() {
  const { courseId, unitId, kind, subUnitId } = useParams<'CourseSubUnitScreen'>();
  const course = useLoad({
    ...getWrittenCourse(useAccount(), courseId),
    when: subUnitId !== undefined,
    onReturn: false,
  });
  const close = useFormPage(subUnitKinds[kind].name);
  if (!subUnitId) return <Fields close={close} />;
  return (
    <Stored
      load={course}
      find={(fresh) => subUnitsIn(fresh, unitId).find((one) => one.subUnitId === subUnitId)}
    >
      {(stored) => <Fields opened={stored} close={close} />}
    </Stored>
  );
}

interface Props {
  /** The one that is changed. */
  opened?: CourseSubUnit;
  close: () => void;
}

function Fields({ opened, close }: Props) {
  const { courseId, unitId, kind, subUnitId } = useParams<'CourseSubUnitScreen'>();
  const { name, file, timed, titleHint, buttons } = subUnitKinds[kind];
  const account = useAccount();
  const [start] = useState(() => (opened ? valuesOf(opened) : emptySubUnit));
  const form = useKeptForm({
    name: `courseSubUnit.${courseId}.${unitId}.${subUnitId ?? kind}`,
    keep: ({ file: _, ...texts }) => texts,
    start,
    check: (values) => problemOf(kind, values),
    // Once it is stored a file has another name and address.
    whole: { file: () => '' },
  });
  const { percent, watch } = useUploadProgress();
  const subUnitsNow = async () => subUnitsIn(await readNow(getWrittenCourse(account, courseId)), unitId);
  const { record: stored, ...saving } = useSaving<SubUnitValues, CourseSubUnit>({
    form,
    record: opened,
    valuesOf,
    now: async ({ subUnitId }) => (await subUnitsNow()).find((one) => one.subUnitId === subUnitId),
    ask: (values, stored, signal) => {
      const place = { courseId, unitId, type: kind, subUnitId: stored?.subUnitId };
      const files = pickedOf(values.file);
      const [picked] = files;
      return askLms(account, ...subUnitRequest(account, place, values), {
        ...watch(files, signal),
        ...(picked && { payloadFile: { member: 'file', uri: picked.uri } }),
      });
    },
    added: foundNew({
      rows: subUnitsNow,
      idOf: (one) => one.subUnitId,
      isSent: ({ Name }, { title }) => isSameText(Name, title),
    }),
    accept: isDone,
    changes: contentsChanges,
    done({ message }) {
      show(toast(message ?? 'Saved'));
      close();
    },
    words: changeWords('Something went wrong, check internet connectivity and try again'),
  });
  const uploads = saving.running && pickedOf(form.values.file).length > 0;
  useStaysInView(uploads);
  useEffect(() => saving.callOff, []);
  const progress = `${stored ? 'Updating' : 'Adding'} ${name.toLowerCase()} subunit.`;
  return (
    <Screen
      footer={
        <Button
          full
          label={buttons[stored ? 1 : 0]}
          loading={saving.running}
          onPress={() => form.submit(saving.run)}
        />
      }
    >
      {file && (
        <FilesField
          label="Attach File"
          required
          types={file.types}
          judge={judgeFor(file)}
          hint={`${formats(file)}\nMaximum upload size 50Mb`}
          {...form.field('file')}
          addLabel={form.values.file.length > 0 ? 'Replace File' : undefined}
          onChange={(files) => form.change({ file: files.slice(-1) })}
        />
      )}
      {kind === 'URL' && (
        <TextField
          label="URL"
          required
          placeholder="https://example.org/lesson"
          keyboardType="url"
          autoCapitalize="none"
          note={'URL should contain scheme eg. "https://" or "http://"'}
          {...form.field('url')}
        />
      )}
      <TextField
        label="Title"
        required
        placeholder={titleHint}
        maxLength={150}
        note="Name should be between 5 to 150 characters"
        {...form.field('title')}
      />
      <TextField
        label="Description"
        multiline
        placeholder="Description"
        maxLength={250}
        {...form.field('description')}
      />
      {timed && (
        <NumberField
          label="Appropriate learning time (in minutes)"
          required
          placeholder="Enter learning time eg: 20"
          maxLength={4}
          note="For subunit only"
          {...form.field('time')}
        />
      )}
      {kind === 'TEST' && (
        <>
          <NumberField
            label="Marks"
            required
            placeholder="Enter test marks eg: 20"
            {...form.field('marks')}
          />
          <NumberField
            label="Duration (In Minutes)"
            required
            placeholder="Enter test duration eg: 20"
            {...form.field('duration')}
          />
        </>
      )}
      <NumberField
        label="Delay(In days)"
        placeholder="Enter delay value eg: 2"
        note="Delay to view above content in course"
        {...form.field('delay')}
      />
      <ProgressDialog open={saving.running} text={progress} percent={percent} callOff={saving.callOff} />
    </Screen>
  );
}
