import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { foundNew, makeApiCall, noConnection, readNow, useAction, useLoad } from '@/api';
import { saysWhatWasSent, show, toast } from '@/basics';
import {
  Avatar,
  Button,
  Card,
  Choice,
  ProgressDialog,
  RadioButton,
  ResultDialog,
  Screen,
  space,
  Text,
  TextField,
} from '@/components';
import { useKeptForm } from '@/navigation';
import { photo, useAccount, useStored } from '@/storage';
import { getQuestions, personOf, questionsAction, script } from '../requests';
import { countPosted, mayPostToday } from './dailyLimit';
import { getClasses } from './semesters';

/** Each is sent whole, as the portal knows it. */
const asDrawn = { checked: false, color: '#000000', disabled: false, flexDirection: 'row', size: 20 };
const types = [
  { id: 1, label: 'Global', value: 'global', ...asDrawn },
  { id: 2, label: 'Local', value: 'local', ...asDrawn },
];

interface Question {
  text: string;
  type: string;
  semester: string;
}

const notes = [
  'You can post maximum two questions per day.',
  'Global post(s) will be available to all the users associated with orvastine platform.',
  'Local post(s) will be available for the selected semester only of current academic year.',
];

export default function PostQuestion() {
  const account = useAccount();
  const stored = useStored();
  const person = personOf(stored);
  const classes = useLoad(getClasses(account));
  const [message, setMessage] = useState<{ text: string; failed?: boolean }>();
  /** The next question starts with the choices of the one before. */
  const [last, setLast] = useState({ type: '', semester: '' });
  const isInNone = account.kind === 'learner' && classes.value?.length === 0;
  const form = useKeptForm<Question>({
    name: 'new peer question',
    keep: (typed) => typed,
    start: { text: '', ...last },
    check: ({ text, type, semester }) => ({
      text: text.trim() ? undefined : 'Question should not be empty.',
      type: !type
        ? 'Please Select Type'
        : isInNone
          ? 'Please select stream from settings to proceed... '
          : undefined,
      // One that was kept may be of another year.
      semester:
        type === 'local' && !classes.value?.some(({ value }) => value === semester)
          ? 'Please Select Semester'
          : undefined,
    }),
  });
  const own = getQuestions(account, 'self');
  const posting = useAction({
    draft: form.draft,
    ask: ({ text, type, semester }: Question) => {
      const chosen = classes.value?.find(({ value }) => value === semester) ?? classes.value?.[0];
      return makeApiCall[account.kind](script, 'postQuestions', {
        username: person.name,
        ovUserId: account.signInId,
        question: text,
        type: types.find(({ value }) => value === type),
        institute: person.institute,
        plStream: person.plStream,
        stream_id: chosen?.streamId ?? account.streamId,
        academic_year: account.yearId,
        semester_id: semester,
        instituteId: account.instituteId,
        userId: account.userId,
      });
    },
    ...foundNew({
      rows: () => readNow(own),
      idOf: ({ pid }) => pid,
      isSent: ({ subject }, { text }: Question) => saysWhatWasSent([subject, text]),
    }),
    changes: [questionsAction],
    earlierText:
      'Your first question has been posted. You can correct it under "My Posts". Post this one only if it is another question.',
    earlier: countPosted,
    done: async (reply, { type, semester }) => {
      setLast({ type, semester });
      form.reset();
      await countPosted();
      if (reply.message) show(toast(reply.message));
      setMessage({
        text: 'Your question will be available in peer learning after being reviewed by orvastine team.',
      });
    },
    words: {
      offline: noConnection.retryToast,
      failed: (problem) => toast(problem || 'Something went wrong...'),
    },
  });

  const post = () => {
    if (mayPostToday()) return form.submit(posting.run);
    setMessage({
      text: 'You have crossed the per-day maximum question limit (2 Questions / Day). Please try another day.',
      failed: true,
    });
  };
  const chooseType = (type: string) => {
    if (type !== 'local' || classes.value?.length) return form.change({ type, semester: '' });
    show(toast('Semester details are not available.'));
    // Whoever presses it once more may find them.
    if (classes.failed) void classes.refresh();
  };
  return (
    <Screen footer={<Button full label="Post Your Question" loading={posting.running} onPress={post} />}>
      <Card>
        <View style={styles.person}>
          <Avatar name={person.name} source={photo(stored)} size={40} />
          <Text kind="heading" style={{ flex: 1 }}>
            {person.name}
          </Text>
        </View>
        <TextField
          label="Your Question ( Max 500 characters )"
          multiline
          maxLength={500}
          {...form.field('text')}
        />
        <RadioButton label="Question Type" options={types} {...form.field('type')} onChange={chooseType} />
        {form.values.type === 'local' && (
          <Choice
            label="Semester"
            placeholder="Select semester"
            options={classes.value ?? []}
            emptyText="Semester List not available."
            {...form.field('semester')}
          />
        )}
      </Card>
      <View style={{ gap: space.tiny }}>
        <Text kind="strong" tone="red">
          NOTE
        </Text>
        {notes.map((text) => (
          <Text key={text} tone="quiet">
            {text}
          </Text>
        ))}
      </View>
      <ProgressDialog open={posting.running} text="Posting Question please wait..." />
      <ResultDialog
        open={message !== undefined}
        failed={message?.failed}
        title={message?.text}
        onClose={() => setMessage(undefined)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
