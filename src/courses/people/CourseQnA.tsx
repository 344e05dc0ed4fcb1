import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { isDone, readNow, useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  Button,
  Card,
  colors,
  Dialog,
  Icon,
  List,
  PageTitle,
  ResultDialog,
  Screen,
  space,
  Text,
  TextField,
  type TextFieldProps,
  touchSize,
} from '@/components';
import { mayClose, useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { Asked } from '../questions/Asked';
import { changeQuestion, getThreads, type Thread, threadsAction } from '../questions/threads';
import { useComment } from '../questions/useComment';
import { saveWords } from '../requests';

const Writing = (field: TextFieldProps) => (
  <TextField multiline maxLength={300} note="Max character limit 300." {...field} />
);

interface Props {
  /** Given what the portal says of what was written. */
  onPosted: (message?: string) => void;
  onClose: () => void;
}

/** What is typed is kept until it is posted, also when the dialog is closed. */
function AskQuestion({ onPosted, onClose }: Props) {
  const { courseId, courseSide } = useParams<'CourseQnAScreen'>();
  const [tried, setTried] = useState(false);
  const { draft, post, isEmpty } = useComment({
    courseId,
    asCreator: courseSide,
    words: saveWords,
    done(_, { message }) {
      onClose();
      onPosted(message);
    },
  });
  const add = () => (isEmpty ? setTried(true) : void post.run());
  return (
    <Dialog
      open
      onClose={post.running ? undefined : onClose}
      title="Add Question"
      action={{ label: 'Add', onPress: add, loading: post.running }}
    >
      <Writing
        placeholder="Type your question here.."
        value={draft.value}
        onChange={draft.change}
        disabled={post.running}
        error={tried && isEmpty ? 'Question text cannot be empty.' : undefined}
      />
    </Dialog>
  );
}

function ChangeQuestion({ thread, onPosted, onClose }: Props & { thread: Thread }) {
  const account = useAccount();
  const { courseId, courseSide } = useParams<'CourseQnAScreen'>();
  const form = useKeptForm({
    name: `courseQuestionText.${thread.id}`,
    keep: (typed) => typed,
    start: { comment: thread.comment },
    question: false,
  });
  const { comment } = form.values;
  const isEmpty = comment.trim() === '';
  const change = useAction({
    latest: async () => {
      const threads = await readNow(getThreads(account, courseId));
      return form.onTop(threads.find(({ id }) => id === thread.id));
    },
    ask: ({ comment }: { comment: string }) => changeQuestion(account, thread.id, comment, courseSide),
    accept: isDone,
    // The later text counts.
    mayRepeat: true,
    changes: [threadsAction],
    words: saveWords,
    done({ message }) {
      onClose();
      onPosted(message);
    },
  });
  return (
    <Dialog
      open
      onClose={change.running ? undefined : async () => (await mayClose(form.changed)) && onClose()}
      title="Update Question"
      action={{
        label: 'Update',
        onPress: () => !isEmpty && form.submit(change.run),
        loading: change.running,
      }}
    >
      <Writing
        placeholder="Type your question here.."
        value={comment}
        onChange={(text) => form.change({ comment: text })}
        disabled={change.running}
        error={isEmpty ? 'Question text cannot be empty.' : undefined}
      />
    </Dialog>
  );
}

interface ThreadProps extends Pick<Props, 'onPosted'> {
  thread: Thread;
  number: number;
  onChange: () => void;
}

function ThreadCard({ thread, number, onChange, onPosted }: ThreadProps) {
  const { courseId, courseSide } = useParams<'CourseQnAScreen'>();
  const { draft, post, isEmpty } = useComment({
    courseId,
    thread: thread.id,
    asCreator: courseSide,
    words: saveWords,
    done: (_, { message }) => onPosted(message),
  });
  const answer = () => (isEmpty ? show(toast('Answer cannot be empty.')) : void post.run());
  return (
    <Card>
      <View style={styles.head}>
        <Asked thread={thread} number={number} />
        <Pressable
          role="button"
          aria-label={`Change question ${number}`}
          onPress={onChange}
          style={styles.pencil}
        >
          <Icon name="pencil-alt" size={16} color={colors.blue} />
        </Pressable>
      </View>
      {thread.replies.map(({ id, name, comment }) => (
        <View key={id} style={styles.reply}>
          <Text kind="strong">{name}</Text>
          <Text tone="quiet">{comment}</Text>
        </View>
      ))}
      <Writing
        placeholder="Answer Here"
        value={draft.value}
        onChange={draft.change}
        disabled={post.running}
      />
      <Button kind="tint" icon="paper-plane" label="Post" loading={post.running} onPress={answer} />
    </Card>
  );
}

/** The questions about a course, as its teachers and approvers answer them. */
export default function CourseQnA() {
  const { courseId, courseTitle } = useParams<'CourseQnAScreen'>();
  const load = useLoad(getThreads(useAccount(), courseId));
  const [asking, setAsking] = useState(false);
  const [changing, setChanging] = useState<Thread>();
  const [message, setMessage] = useState<string>();
  const posted = (said?: string) => setMessage(said || 'Your text has been posted.');
  return (
    <Screen
      ownScroll
      footer={load.value && <Button full icon="plus" label="Add Question" onPress={() => setAsking(true)} />}
    >
      <List
        {...load}
        rows={load.value ?? []}
        refresh={() => void load.refresh()}
        keyOf={({ id }) => id}
        emptyText="No questions posted yet, be the first one to add a question."
        header={<PageTitle text={courseTitle} />}
        renderRow={(thread, at) => (
          <ThreadCard
            key={thread.id}
            thread={thread}
            number={at + 1}
            onChange={() => setChanging(thread)}
            onPosted={posted}
          />
        )}
      />
      {asking && <AskQuestion onPosted={posted} onClose={() => setAsking(false)} />}
      {changing && (
        <ChangeQuestion thread={changing} onPosted={posted} onClose={() => setChanging(undefined)} />
      )}
      <ResultDialog
        open={message !== undefined}
        text={message}
        closeAfter={2000}
        onClose={() => setMessage(undefined)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  // Its room for the finger reaches to the card's corner.
  pencil: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    margin: -space.medium,
    marginLeft: 0,
  },
  reply: { paddingLeft: space.page, borderLeftWidth: 2, borderColor: colors.line },
});
