import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Load, readNow, useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  Avatar,
  Button,
  EmptyState,
  NoRows,
  ProgressDialog,
  QuestionPanel,
  QuestionView,
  Screen,
  Status,
  Steps,
  space,
  Text,
  TextField,
  useKeyboardStatus,
} from '@/components';
import { goBack, useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { mentorWords } from '../asMentor';
import { presenceOf } from '../mentees/records';
import { isPending, type MeetingQuestion } from './questions';
import { getQuestions, questionsAction, type Response, respond } from './requests';

/** What this mentee is asked in this meeting. */
function useAsked() {
  const { menteeDetails: mentee, meetingId } = useParams<'MenteeResponse'>();
  return getQuestions(useAccount(), { meetingId, menteeId: mentee.menteeId, limit: 10 });
}

/** One mentee's answers in a meeting, one at a time, each with the mentor's response. */
export default function MenteeResponse() {
  const load = useLoad({ ...useAsked(), refusedIfEmpty: true });
  if (load.value?.length) return <Responding questions={load.value} load={load} />;
  return (
    <Screen>
      <NoRows
        {...load}
        empty={
          <EmptyState
            icon="question-circle"
            title="Questions not added yet."
            text="No questions added to this meeting at the moment."
          />
        }
      />
    </Screen>
  );
}

function Responding({
  questions,
  load,
}: {
  questions: MeetingQuestion[];
  load: Pick<Load<unknown>, 'refreshing' | 'refresh'>;
}) {
  const account = useAccount();
  const { menteeDetails: mentee, meetingId } = useParams<'MenteeResponse'>();
  const [place, setPlace] = useState(0);
  const [panelOpen, setPanelOpen] = useState(false);
  const isTyping = useKeyboardStatus();
  /** By question: what is typed to one waits there until it is saved. */
  const form = useKeptForm<Record<string, string>>({
    name: `mentoring responses ${meetingId} ${mentee.menteeId}`,
    keep: (typed) => typed,
    start: Object.fromEntries(questions.map(({ id, response }) => [id, response])),
  });
  const at = Math.min(place, questions.length - 1);
  const question = questions[at] as MeetingQuestion;
  const text = form.values[question.id] ?? '';
  const isLast = at === questions.length - 1;

  const asked = useAsked();
  const saving = useAction<Response>({
    // Written on another device meanwhile, it isn't replaced unasked.
    latest: async ({ questionId }) => {
      const now = (await readNow(asked)).find(({ id }) => id === questionId);
      const { [questionId]: text = '' } = form.onTop(now && { [questionId]: now.response });
      return { questionId, text };
    },
    ask: (response) => respond(account, meetingId, { menteeId: mentee.menteeId }, response),
    mayRepeat: true,
    changes: [questionsAction],
    done: ({ message }, { questionId, text }) => {
      form.savedField(questionId, text);
      if (message) show(toast(message));
      if (!isLast) setPlace(at + 1);
    },
    opens: () => void (isLast && goBack()),
    words: mentorWords,
  });

  return (
    <Screen
      // Each question starts at its top.
      key={question.id}
      refreshing={load.refreshing}
      onRefresh={load.refresh}
      footer={
        !isTyping && (
          <View style={{ gap: space.small }}>
            <Button
              full
              label="Save"
              disabled={text === '' || text === question.response}
              onPress={() => form.submit(() => saving.run({ questionId: question.id, text }))}
            />
            {questions.length > 1 && (
              <Steps
                at={at}
                count={questions.length}
                onMove={setPlace}
                all="all questions"
                onAll={() => setPanelOpen(true)}
                nextKind="tint"
              />
            )}
          </View>
        )
      }
    >
      <View style={styles.mentee}>
        <Avatar name={mentee.MenteeName} source={mentee.MenteeProfilePic} />
        <Text kind="heading" numberOfLines={1} style={{ flex: 1 }}>
          {mentee.MenteeName}
        </Text>
        <View>
          <Status {...presenceOf(mentee)} />
        </View>
      </View>
      <QuestionView question={question} answer={question.answer}>
        {isPending(question) && <Text tone="red">Pending From Mentee</Text>}
      </QuestionView>
      <TextField
        label="Response"
        placeholder="Enter your response"
        multiline
        {...form.field(question.id)}
        value={text}
      />
      <QuestionPanel
        open={panelOpen}
        onClose={() => setPanelOpen(false)}
        questions={questions.map(({ response }) => ({ answered: response !== '' }))}
        current={at}
        onChoose={setPlace}
      />
      <ProgressDialog open={saving.running} text={'Saving Response\nPlease wait...'} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  mentee: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
