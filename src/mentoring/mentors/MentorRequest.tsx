import { useState } from 'react';
import { ask, isDone, noConnection, useAction, useLoad, usePagedList } from '@/api';
import { snackbar } from '@/basics';
import { Button, Choice, optionsFrom, ResultDialog, Screen, TextField } from '@/components';
import { getDepartments } from '@/institute';
import { goBack, useForm } from '@/navigation';
import { useAccount } from '@/storage';
import { getMentorRequests, getMentors, type MentorWish, requestMentor, requestsAction } from './requests';

/** Asks for a mentor of a department. */
export default function MentorRequest() {
  const account = useAccount();
  const [search, setSearch] = useState('');
  const [isSent, setSent] = useState(false);
  const form = useForm<MentorWish>({
    start: { departmentId: '', mentorId: '', comment: '' },
    check: ({ departmentId, mentorId }) => ({
      departmentId: departmentId ? undefined : 'Please choose a department.',
      mentorId: mentorId ? undefined : 'Please choose a mentor.',
    }),
  });
  const { departmentId } = form.values;
  const departments = useLoad(getDepartments(account));
  const mentors = usePagedList(getMentors(account, departmentId, search));

  const idsNow = async () => {
    const list = getMentorRequests(account, { name: '', from: '', to: '' });
    return list.rows(await ask(() => list.ask(0, []), { mayRepeat: true })).map(({ id }) => id);
  };
  const sending = useAction<MentorWish, string[]>({
    ask: (wish) => requestMentor(account, wish),
    accept: isDone,
    before: idsNow,
    arrived: async (_, before) => ((await idsNow()).some((id) => !before.includes(id)) ? {} : undefined),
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
        {...form.field('mentorId')}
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
