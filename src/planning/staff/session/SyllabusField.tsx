import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Load } from '@/api';
import { Button, colors, Dialog, Icon, Labelled, Loaded, Status, space, Text, touchSize } from '@/components';
import type { Syllabus } from '../../shared/syllabus';
import { type Choice, changestatus, type Taught, taughtTopics, topicsOf } from './progress';

interface Props {
  syllabus: Load<Syllabus>;
  /** The dialog's title. */
  subjectName: string;
  /** As the session was when its form opened. */
  before: Taught;
  value: Taught;
  onChange: (value: Taught) => void;
  error?: string;
  attempt?: number;
}

const choices: { choice: Choice; label: string }[] = [
  { choice: 'inprogress', label: 'In Progress' },
  { choice: 'completed', label: 'Completed' },
];

/** Which topics a session has begun or ended. */
export function SyllabusField({ syllabus, subjectName, before, value, onChange, error, attempt }: Props) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  const topics = syllabus.value ? topicsOf(syllabus.value) : [];
  const isElsewhere = (id: string) =>
    syllabus.value?.completed.includes(id) === true && before[id] !== 'completed';
  const isMarked = (id: string) => value[id] !== undefined || isElsewhere(id);

  return (
    <Labelled label="Syllabus taught" error={error} attempt={attempt}>
      {taughtTopics(topics, value).map(({ heading, lines }) => (
        <View key={lines[0]?.id} style={{ gap: space.tiny }}>
          {heading && (
            <Text kind="note" tone="quiet">
              {heading}
            </Text>
          )}
          {lines.map(({ id, name }) => (
            <View key={id} style={styles.taught}>
              <Text style={{ flexShrink: 1 }}>{name}</Text>
              {value[id] === 'completed' ? (
                <Status word="Completed" tone="green" />
              ) : (
                <Status word="In Progress" tone="amber" />
              )}
            </View>
          ))}
        </View>
      ))}
      <Button full kind="tint" icon="list" label="Update Syllabus" onPress={() => setOpen(true)} />
      <Dialog
        open={open}
        onClose={close}
        closeOnPressMask
        title={subjectName}
        action={{ label: 'Ok', onPress: close }}
      >
        <Loaded load={syllabus}>
          {() =>
            topics.length === 0 ? (
              <Text tone="quiet">Syllabus has not been added.</Text>
            ) : (
              topics.map(({ heading, lines }) => (
                <View key={lines[0]?.id} style={styles.topic}>
                  {heading && (
                    <Text kind="strong" tone={lines.some(({ id }) => isMarked(id)) ? 'blue' : 'plain'}>
                      {heading}
                    </Text>
                  )}
                  {lines.map(({ id, name }) => (
                    <View key={id}>
                      <Text kind={heading ? 'text' : 'strong'} tone={isMarked(id) ? 'blue' : 'plain'}>
                        {name}
                      </Text>
                      <View style={styles.choices}>
                        {choices.map(({ choice, label }) => (
                          <Mark
                            key={choice}
                            label={label}
                            of={name}
                            on={value[id] === choice}
                            disabled={choice === 'completed' && isElsewhere(id)}
                            onPress={() => onChange(changestatus(value, id, choice))}
                          />
                        ))}
                      </View>
                    </View>
                  ))}
                </View>
              ))
            )
          }
        </Loaded>
      </Dialog>
    </Labelled>
  );
}

interface MarkProps {
  label: string;
  /** The topic's name, for screen readers. */
  of: string;
  on: boolean;
  disabled: boolean;
  onPress: () => void;
}

const Mark = ({ label, of, on, disabled, onPress }: MarkProps) => (
  <Pressable
    role="checkbox"
    aria-label={`${label}, ${of}`}
    aria-checked={on}
    aria-disabled={disabled}
    disabled={disabled}
    onPress={onPress}
    style={[styles.mark, disabled && { opacity: 0.5 }]}
  >
    <Icon name={on ? 'check-circle' : 'circle-o'} size={18} color={on ? colors.blue : colors.quiet} />
    <Text tone={on ? 'blue' : 'plain'}>{label}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  taught: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  topic: { gap: space.small, paddingBottom: space.medium },
  choices: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.page },
  mark: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: space.tiny },
});
