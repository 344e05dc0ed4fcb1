/*
 * Shows a labelled, selectable value with a button that writes it to the clipboard. The message
 * afterwards goes through the viewers entry for the learner's kind, so the words are the same for
 * each kind while the way of saying them can differ.
 */
import { Pressable, StyleSheet } from 'react-native';
import { colors, Field, Icon, space, Text, touchSize } from '@/components';
import { clipboard } from '@/platform/clipboard';
import { useLearner } from '../learner';
import { viewers } from '../viewers';

/** A value that is only read, with a button that copies it. */
export function CopyField({ label, value }: { label: string; value: string }) {
  const { kind } = useLearner();
  const copyToClipboard = async () => {
    await clipboard.write(value);
    // Said only once the write has finished; a rejected write never gets here.
    viewers[kind].sayCopied(`The ${label} has been copied to your clipboard.`);
  };
  return (
    <Field label={label}>
      <Text selectable style={styles.value}>
        {value}
      </Text>
      <Pressable
        role="button"
        aria-label={`Copy ${label}`}
        onPress={() => void copyToClipboard()}
        style={styles.copy}
      >
        <Icon name="copy" size={18} color={colors.blue} />
      </Pressable>
    </Field>
  );
}

const styles = StyleSheet.create({
  // Long addresses break where they must.
  value: { flex: 1, minWidth: 0, paddingLeft: space.medium, paddingVertical: space.small },
  copy: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
});
