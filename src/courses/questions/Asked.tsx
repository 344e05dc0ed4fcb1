import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/basics';
import { Avatar, space, Text } from '@/components';
import type { Thread } from './threads';

/** A question about a course, and who has asked it. */
export const Asked = ({ thread, number }: { thread: Thread; number?: number }) => {
  const name = `${thread.learnerFirstName} ${thread.learnerLastName}`;
  const at = formatDate(thread.addedOn, 'Do MMMM, YYYY [at] hh:mmA');
  return (
    <View style={styles.asked}>
      <Avatar name={name} />
      <View style={styles.words}>
        <Text kind="strong">{`${number ? `${number}. ` : ''}${thread.comment.trim()}`}</Text>
        <Text kind="note" tone="quiet">{`${name} | ${at}`}</Text>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  asked: { flex: 1, flexDirection: 'row', gap: space.medium },
  words: { flex: 1 },
});
