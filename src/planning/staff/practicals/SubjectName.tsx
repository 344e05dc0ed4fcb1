import { useState } from 'react';
import { readNow } from '@/api';
import { isSameText, sameId } from '@/basics';
import { Dialog, type Option, TextField } from '@/components';
import { useForm } from '@/navigation';
import type { Id } from '@/storage';
import { changes, getStreamSubjects, type Semester } from './requests';
import { useChange } from './useChange';

/** What speaks against a name. */
export function nameProblem(name: string): string | undefined {
  if (!name) return 'Subject name should not be empty.';
  if (name.length < 4) return 'Subject name should not be less than 4 characters.';
  if (name.length > 100) return 'Subject name should not be more than 100 characters.';
  return undefined;
}

interface Props {
  semester: Semester;
  /** One that is renamed; a new one has nothing yet. */
  subject: Partial<Option<Id>>;
  onClose: () => void;
}

/** Names a new subject, or another one anew. */
export function SubjectName({ semester, subject, onClose }: Props) {
  const [{ value, label = '' }, setSubject] = useState(subject);
  const form = useForm({
    start: { name: label },
    check: ({ name }) => ({ name: nameProblem(name) }),
    question: false,
  });
  const changeOf = (name: string) =>
    value === undefined ? changes.add(semester, name) : changes.rename(semester, value, name);
  const readSubjects = () => readNow(getStreamSubjects(semester, semester.yearId));
  const { run, running } = useChange(semester, {
    latest: async () => {
      if (value === undefined) return changeOf(form.onTop({}).name);
      const now = (await readSubjects()).find((one) => sameId(one.value, value));
      return changeOf(form.onTop(now && { name: now.label }).name);
    },
    // From now on it is renamed.
    earlier: async (_, { fields }) => {
      const name = 'courseName' in fields && fields.courseName;
      const added = (await readSubjects()).findLast((one) => isSameText(one.label, name));
      if (added) setSubject(added);
    },
    done: onClose,
  });
  return (
    <Dialog
      open
      title={value === undefined ? 'Add Subject' : 'Update Subject'}
      onClose={running ? undefined : onClose}
      action={{
        label: 'Save',
        loading: running,
        onPress: () => form.submit(({ name }) => run(changeOf(name))),
      }}
      cancel={{ label: 'Cancel', disabled: running, onPress: onClose }}
    >
      <TextField label="Subject name" {...form.field('name')} />
    </Dialog>
  );
}
