import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { reload, useAction, useLoad } from '@/api';
import { formatDate, show, snackbar, toast } from '@/basics';
import {
  Avatar,
  Button,
  Card,
  FullPage,
  Loaded,
  Screen,
  space,
  Text,
  TextField,
  touchSize,
} from '@/components';
import { useAccount, useKept } from '@/storage';
import { postComment, studyWords, threadsAction } from './requests';
import { getThreads, type Thread } from './threads';

interface Comment {
  /** The question that it replies to. */
  thread?: string;
  done: (comment: string) => void;
}

/** What is written stays on the device until it is posted: each question and each reply its own. */
function useComment(courseId: string, { thread = '', done }: Comment) {
  const account = useAccount();
  const draft = useKept(account, `courseComment.${courseId}.${thread}`, '');
  const post = useAction({
    ask: () => postComment(account, courseId, draft.value, thread),
    words: studyWords,
    done() {
      const posted = thread ? 'Response posted successfully.' : 'Question posted successfully.';
      show(toast(posted));
      show(snackbar(posted, 'long'));
      draft.change('');
      done(draft.value);
    },
  });
  return { draft, post, isEmpty: draft.value.trim() === '' };
}

const Asked = ({ thread }: { thread: Thread }) => {
  const name = `${thread.learnerFirstName} ${thread.learnerLastName}`;
  const at = formatDate(thread.addedOn, 'Do MMMM, YYYY [at] hh:mmA');
  return (
    <View style={styles.asked}>
      <Avatar name={name} />
      <View style={styles.words}>
        <Text kind="strong">{thread.comment.trim()}</Text>
        <Text kind="note" tone="quiet">{`${name} | ${at}`}</Text>
      </View>
    </View>
  );
};

interface RepliesProps {
  courseId: string;
  thread: Thread;
  onPosted: (reply: string) => void;
}

function Replies({ courseId, thread, onPosted }: RepliesProps) {
  const { draft, post, isEmpty } = useComment(courseId, { thread: thread.id, done: onPosted });
  return (
    <Screen
      footer={
        <>
          <TextField
            multiline
            placeholder="Write a reply"
            value={draft.value}
            onChange={draft.change}
            disabled={post.running}
          />
          <Button
            full
            icon="paper-plane"
            label="Send"
            disabled={isEmpty}
            loading={post.running}
            onPress={() => void post.run()}
          />
        </>
      }
    >
      <Card>
        <Asked thread={thread} />
        {thread.replies.map((reply, at) => (
          <Text key={at} style={styles.reply}>{`${at + 1}. ${reply}`}</Text>
        ))}
      </Card>
    </Screen>
  );
}

function Composer({ courseId }: { courseId: string }) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  const posted = () => {
    close();
    void reload(threadsAction);
  };
  const { draft, post, isEmpty } = useComment(courseId, { done: posted });
  if (!open && isEmpty) return <Button full label="Ask a question" onPress={() => setOpen(true)} />;
  const cancel = () => {
    draft.change('');
    close();
  };
  return (
    <>
      <TextField
        multiline
        placeholder="Write question here.."
        value={draft.value}
        onChange={draft.change}
        disabled={post.running}
      />
      <View style={styles.buttons}>
        <View style={styles.words}>
          <Button full kind="tint" label="Cancel" disabled={post.running} onPress={cancel} />
        </View>
        <View style={styles.words}>
          <Button
            full
            label="Post Question"
            disabled={isEmpty}
            loading={post.running}
            onPress={() => void post.run()}
          />
        </View>
      </View>
    </>
  );
}

/** The questions about a course: read, answered and asked. */
export function QuestionThreads({ courseId }: { courseId: string }) {
  const load = useLoad(getThreads(useAccount(), courseId));
  const [chosen, setChosen] = useState<string>();
  const threads = load.value ?? [];
  const thread = threads.find(({ id }) => id === chosen);
  const addReply = (reply: string) =>
    load.replace(
      threads.map((one) => (one.id === chosen ? { ...one, replies: [...one.replies, reply] } : one)),
    );
  return (
    <Screen
      refreshing={load.refreshing}
      onRefresh={load.refresh}
      footer={load.value && <Composer courseId={courseId} />}
    >
      <Loaded load={load} height={96}>
        {() =>
          threads.map((one) => (
            <Card key={one.id}>
              <Asked thread={one} />
              <Pressable role="button" onPress={() => setChosen(one.id)} style={styles.link}>
                <Text kind="strong" tone="blue">{`${one.replies.length} replies`}</Text>
              </Pressable>
            </Card>
          ))
        }
      </Loaded>
      <FullPage open={thread !== undefined} title="Replies" onClose={() => setChosen(undefined)}>
        {thread && <Replies key={thread.id} courseId={courseId} thread={thread} onPosted={addReply} />}
      </FullPage>
    </Screen>
  );
}

const styles = StyleSheet.create({
  asked: { flexDirection: 'row', gap: space.medium },
  words: { flex: 1 },
  reply: { paddingLeft: space.page },
  link: { minHeight: touchSize, justifyContent: 'center', marginBottom: -space.small },
  buttons: { flexDirection: 'row', gap: space.small },
});
