import { useState } from 'react';
import { acceptStatus, allRows, foundNew, noConnection, useAction } from '@/api';
import { isSameText, toast } from '@/basics';
import { Button, ProgressDialog, ResultDialog, Screen, TextField } from '@/components';
import { goBack, useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import { saveSetting, settingChanges } from './editor/settings/settings';
import { getMyCourses, startFilter } from './myCourses';
import { addCourse, type NewCourse, newCourseChanges } from './requests';
import { ThumbnailField } from './thumbnail/ThumbnailField';

const words = {
  offline: noConnection.retryToast,
  failed: toast('Something went wrong while creating the course, please try again later'),
};

/** A new course begins with a name, an overview and a picture. */
export default function CreateCourse() {
  const account = useAccount();
  const [message, setMessage] = useState<string>();
  const form = useKeptForm<NewCourse>({
    name: 'newCourse',
    keep: ({ picture: _, ...texts }) => texts,
    start: { title: '', description: '', picture: undefined },
    check: ({ title, description, picture }) => ({
      title: title.trim() ? undefined : 'Course name cannot be empty.',
      description: description.trim() ? undefined : 'Course overview cannot be empty.',
      picture: picture ? undefined : 'Select a thumbnail for course.',
    }),
  });
  /** What a first attempt has created, though its answer got lost: what was corrected since goes there. */
  const [created, setCreated] = useState<{ id: string; course: NewCourse }>();
  const correct = async ({ id, course: before }: NonNullable<typeof created>, course: NewCourse) => {
    const { title, description, picture } = course;
    const results = [
      title !== before.title && (await saveSetting(account, id, 'title', title)),
      description !== before.description && (await saveSetting(account, id, 'description', description)),
      !!picture && (await saveSetting(account, id, 'thumbnail', picture)),
    ].filter((result) => result !== false);
    return results.find(({ success }) => !success) ?? results.at(-1) ?? addCourse(account, course);
  };
  const create = useAction({
    draft: form.draft,
    ask: (course: NewCourse) => (created ? correct(created, course) : addCourse(account, course)),
    accept: acceptStatus,
    ...(created
      ? { mayRepeat: true }
      : foundNew({
          rows: () => allRows(getMyCourses(account, startFilter(account))),
          idOf: ({ courseId }) => courseId,
          isSent: ({ name }, { title }: NewCourse) => isSameText(name, title),
        })),
    earlier: ({ found }, course) => setCreated({ id: found.courseId, course }),
    changes: [...newCourseChanges, ...settingChanges],
    words,
    done({ message }, course) {
      form.saved();
      setMessage(message || `The course "${course.title}" has been created.`);
    },
  });
  return (
    <Screen
      footer={
        <Button full label="Create Course" loading={create.running} onPress={() => form.submit(create.run)} />
      }
    >
      <TextField
        label="Course Name"
        required
        placeholder="Enter course name"
        maxLength={150}
        note="Max length 150 characters"
        {...form.field('title')}
      />
      <TextField
        label="Course Overview"
        required
        multiline
        placeholder="Enter course overview"
        maxLength={1500}
        note="Max length 1500 characters"
        {...form.field('description')}
      />
      <ThumbnailField label="Course Thumbnails" required {...form.field('picture')} />
      <ProgressDialog open={create.running} text="Creating the course..." />
      <ResultDialog
        open={message !== undefined}
        text={message}
        closeAfter={1500}
        onClose={() => void goBack()}
      />
    </Screen>
  );
}
