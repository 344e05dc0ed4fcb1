import { useState } from 'react';
import { firstRows, foundNew, isDone, noConnection, useAction, useLoad, usePagedList } from '@/api';
import { saysWhatWasSent, snackbar } from '@/basics';
import { Button, Choice, optionsFrom, ResultDialog, Screen, TextField } from '@/components';
import { getDepartments } from '@/institute';
import { goBack, useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import { getMentorRequests, getMentors, type MentorWish, requestMentor, requestsAction } from './requests';

interface Form extends MentorWish {
  /** By which the request is known again. */
  mentorName: string;
}

/** Asks for a mentor of a department. */
export default function MentorRequest() {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const [isSent, setSent] = useState(false);
  const form = useKeptForm<Form>({
    name: 'wish for a mentor',
    keep: (typed) => typed,
    start: { departmentId: '', mentorId: '', mentorName: '', comment: '' },
    check: ({ departmentId, mentorId }) => ({
      departmentId: departmentId ? undefined : 'Please choose a department.',
      mentorId: mentorId ? undefined : 'Please choose a mentor.',
    }),
  });
  const { departmentId } = form.values;
  const departments = useLoad(getDepartments(account));
  const mentors = usePagedList(getMentors(account, departmentId, search));

  const sending = useAction<Form, string[]>({
    ask: (wish) => requestMentor(account, wish),
    accept: isDone,
    draft: form.draft,
    ...foundNew({
      rows: () => firstRows(getMentorRequests(account, { name: '', from: '', to: '' })),
      idOf: ({ id }) => id,
      isSent: ({ requested_to }, { mentorName }: Form) => saysWhatWasSent([requested_to, mentorName]),
    }),
    changes: [requestsAction],
    done: () => {
      form.saved();
      setSent(true);
    },
    words: {
      offline: noConnection.snackbar,
      failed: (message) =>
        snackbar(message || 'Something went wrong. Please try again after some time.', 'long'),
    },
  });

  return (
    <Screen
      footer={
        <Button
          full
          label="Send Request"
          loading={sending.running}
          disabled={isSent}
          onPress={() => form.submit(sending.run)}
        />
      }
    >
      <Choice
        label="Department"
        required
        {...optionsFrom(departments)}
        {...form.field('departmentId')}
        // Mentors belong to a department.
        onChange={(id) => form.change({ departmentId: id, mentorId: '' })}
      />
      <Choice
        label="Mentor"
        required
        people
        disabled={!departmentId}
        {...mentors}
        options={mentors.rows}
        onSearch={setSearch}
        searchLabel="Search by name"
        text={form.values.mentorName}
        {...form.field('mentorId')}
        onChange={(mentorId) =>
          form.change({
            mentorId,
            mentorName: mentors.rows.find(({ value }) => value === mentorId)?.label ?? '',
          })
        }
      />
      <TextField label="Comment" multiline {...form.field('comment')} />
      <ResultDialog
        open={isSent}
        title="Request has been sent successfully."
        text={'Please wait for the\n faculty approval.'}
        closeAfter={1000}
        onClose={() => void goBack()}
      />
    </Screen>
  );
}
