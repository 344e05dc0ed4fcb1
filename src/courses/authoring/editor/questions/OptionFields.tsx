import { StyleSheet, View } from 'react-native';
import { Button, Labelled, Menu, type MenuItem, space, TextField } from '@/components';
import { Mark } from '../Mark';
import { choosePicture, ShownPicture } from './EntryPictures';
import { addOption, markCorrect, type OptionEntry, removeOption, type WrittenKind } from './question';

interface Props {
  kind: WrittenKind;
  value: OptionEntry[];
  error?: string;
  attempt?: number;
  /** Takes the answers as they are by then: some may be typed on while a picture is chosen or removed. */
  onChange: (made: (now: OptionEntry[]) => OptionEntry[]) => void;
  /** Something that can't be done with them. */
  onProblem: (text: string) => void;
}

/** The answers to choose from, with a mark at each right one. */
export function OptionFields({ kind, value, error, attempt, onChange, onProblem }: Props) {
  const fixed = kind === 'trueFalse';
  const attemptTo = (changed: ReturnType<typeof addOption>) =>
    'problem' in changed ? onProblem(changed.problem) : onChange(() => changed.options);
  const change = (key: string, some: Partial<OptionEntry>) =>
    onChange((now) => now.map((one) => (one.key === key ? { ...one, ...some } : one)));
  const add = () => attemptTo(addOption(value));

  return (
    <Labelled
      label="Answers: mark what is right"
      note={fixed ? undefined : 'Max character limit is 250'}
      error={error}
      attempt={attempt}
    >
      <View role={kind === 'multiple' ? 'group' : 'radiogroup'} style={styles.all}>
        {value.map((option, at) => {
          const { key, optionId, text, correct, picture } = option;
          const setPicture = (next: OptionEntry['picture']) => change(key, { picture: next });
          const menu: MenuItem[] = [
            {
              label: picture ? 'Change picture' : 'Add picture',
              icon: 'image',
              onPress: () => void choosePicture(picture, setPicture),
            },
            ...(at === 0
              ? []
              : [
                  {
                    label: 'Remove answer',
                    icon: 'times' as const,
                    danger: true,
                    onPress: () => attemptTo(removeOption(value, key)),
                  },
                ]),
          ];
          return (
            <View key={key}>
              <View style={styles.line}>
                <Mark
                  role={kind === 'multiple' ? 'checkbox' : 'radio'}
                  label={`Answer ${at + 1} is right`}
                  on={correct}
                  onPress={() => onChange((now) => markCorrect(kind, now, key))}
                />
                <View style={styles.field}>
                  <TextField
                    grows
                    label={`Answer ${at + 1}`}
                    hideLabel
                    placeholder="Answer text"
                    maxLength={250}
                    disabled={fixed}
                    value={text}
                    // The keyboard goes on to each answer that was just added.
                    autoFocus={!optionId && at > 0 && !text}
                    onChange={(typed) => change(key, { text: typed })}
                    onSubmit={at === value.length - 1 ? add : undefined}
                  />
                </View>
                {!fixed && <Menu label={`More for answer ${at + 1}`} items={menu} />}
              </View>
              <View style={picture && styles.under}>
                <ShownPicture of="option" {...{ picture, optionId }} onChange={setPicture} />
              </View>
            </View>
          );
        })}
      </View>
      {!fixed && <Button kind="plain" icon="plus" label="Add More" onPress={add} />}
    </Labelled>
  );
}

const styles = StyleSheet.create({
  all: { gap: space.small },
  // The mark's room for the finger reaches into the side of the page.
  line: { flexDirection: 'row', alignItems: 'center', marginLeft: -space.medium },
  field: { flex: 1 },
  under: { paddingLeft: 36, paddingTop: space.small },
});
