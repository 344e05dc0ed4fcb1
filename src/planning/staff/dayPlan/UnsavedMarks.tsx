import { Pressable, StyleSheet } from 'react-native';
import { confirm } from '@/basics';
import { Card, Status, space, Text } from '@/components';
import { IconButton } from '../../shared/IconButton';
import type { UnsavedSession } from '../attendance/unsavedMarks';

interface Props {
  sessions: UnsavedSession[];
  /** Shows the day of one. */
  onOpen: (day: string) => void;
  onForget: (sessionId: string) => void;
}

/** Classes of other days whose marks only this device has. */
export const UnsavedMarks = ({ sessions, onOpen, onForget }: Props) =>
  sessions.map(({ sessionId, name, date }) => {
    const forget = async () => {
      const message = `The marks of ${name} that are not saved yet will be lost.`;
      if (await confirm({ message, yes: 'Discard' })) onForget(sessionId);
    };
    return (
      <Card key={sessionId} style={styles.line}>
        <Pressable role="button" onPress={() => onOpen(date)} style={styles.session}>
          <Status word="Marks not saved yet" tone="amber" icon="exclamation-circle" />
          <Text>{name}</Text>
        </Pressable>
        <IconButton label={`Discard marks of ${name}`} icon="trash-alt" onPress={() => void forget()} />
      </Card>
    );
  });

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  session: { flex: 1, minWidth: 0, gap: space.tiny },
});
