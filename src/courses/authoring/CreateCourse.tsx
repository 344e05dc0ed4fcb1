import { useState } from 'react';
import { acceptStatus, noConnection, useAction } from '@/api';
import { toast } from '@/basics';
import { Button, ProgressDialog, ResultDialog, Screen, TextField } from '@/components';
import { goBack, useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import { addCourse, countMyCourses, type NewCourse, newCourseChanges } from './requests';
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
  const create = useAction({
    draft: form.draft,
    ask: (course: NewCourse) => addCourse(account, course),
    accept: acceptStatus,
    before: () => countMyCourses(account),
    arrived: async (_, before) => ((await countMyCourses(account)) > before ? {} : undefined),
    changes: newCourseChanges,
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
