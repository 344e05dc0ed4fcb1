import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { show, snackbar, toast } from '@/basics';
import { Button, Card, FullPage, Loaded, Screen, space, Text, TextField, touchSize } from '@/components';
import { useAccount } from '@/storage';
import { Asked } from '../questions/Asked';
import { getThreads, type Thread } from '../questions/threads';
import { useComment } from '../questions/useComment';
import { studyWords } from './requests';

const sayPosted = (posted: string) => {
  show(toast(posted));
  show(snackbar(posted, 'long'));
};

interface RepliesProps {
  courseId: string;
  thread: Thread;
  onPosted: (reply: string) => void;
}

function Replies({ courseId, thread, onPosted }: RepliesProps) {
  const { draft, post, isEmpty } = useComment({
    courseId,
    thread: thread.id,
    words: studyWords,
    done(reply) {
      sayPosted('Response posted successfully.');
      onPosted(reply);
    },
  });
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
          <Text key={reply.id} style={styles.reply}>{`${at + 1}. ${reply.comment}`}</Text>
        ))}
      </Card>
    </Screen>
  );
}

function Composer({ courseId }: { courseId: string }) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  const { draft, post, isEmpty } = useComment({
    courseId,
    words: studyWords,
    done() {
      sayPosted('Question posted successfully.');
      close();
    },
  });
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
  const load = useLoad({ ...getThreads(useAccount(), courseId), words: studyWords });
  const [chosen, setChosen] = useState<string>();
  const threads = load.value ?? [];
  const thread = threads.find(({ id }) => id === chosen);
  const addReply = (comment: string) =>
    load.replace(
      threads.map((one) =>
        one.id === chosen
          ? { ...one, replies: [...one.replies, { id: `new ${one.replies.length}`, comment, name: '' }] }
          : one,
      ),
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
  words: { flex: 1 },
  reply: { paddingLeft: space.page },
  link: { minHeight: touchSize, justifyContent: 'center', marginBottom: -space.small },
  buttons: { flexDirection: 'row', gap: space.small },
});
