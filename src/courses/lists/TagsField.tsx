import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button, colors, Icon, space, Text, TextField, type TextFieldProps, touchSize } from '@/components';

interface Props extends Omit<TextFieldProps, 'value' | 'onChange'> {
  /** What is still being typed counts already: it is the last one. */
  value: readonly string[];
  onChange: (tags: string[]) => void;
}

/** Short texts of one's own, typed one after the other: tags, keywords. */
export function TagsField({ value, onChange, ...field }: Props) {
  const [typed, setTyped] = useState('');
  const counts = typed.trim() !== '';
  // When it is no longer the last one, the form was emptied or saved meanwhile.
  const text = counts && value.at(-1) !== typed ? '' : typed;
  const added = counts && text ? value.slice(0, -1) : [...value];
  const add = () => setTyped('');
  return (
    <View style={{ gap: space.small }}>
      <View style={styles.line}>
        <View style={{ flex: 1 }}>
          <TextField
            {...field}
            value={text}
            onChange={(now) => {
              setTyped(now);
              onChange(now.trim() ? [...added, now] : added);
            }}
            onSubmit={add}
          />
        </View>
        {counts && !!text && <Button full kind="tint" label="Add" onPress={add} />}
      </View>
      {added.length > 0 && (
        <View style={styles.tags}>
          {added.map((tag, at) => (
            <Pressable
              key={at}
              role="button"
              aria-label={`Remove ${tag}`}
              disabled={!!field.disabled}
              onPress={() => onChange(value.filter((one) => one !== tag))}
              style={styles.touch}
            >
              <View style={styles.tag}>
                <Text tone="blue" style={styles.word}>
                  {tag}
                </Text>
                <Icon name="times" size={12} color={colors.blue} />
              </View>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // The button stands beside the box, below the label.
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: space.small },
  tags: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.small },
  touch: { minHeight: touchSize, maxWidth: '100%', justifyContent: 'center' },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    paddingHorizontal: space.medium,
    paddingVertical: 6,
    borderRadius: 18,
    backgroundColor: colors.blueTint,
  },
  word: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
