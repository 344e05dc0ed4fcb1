import { Pressable, StyleSheet, View } from 'react-native';
import {
  Button,
  Checkbox,
  colors,
  Dialog,
  Icon,
  NumberField,
  Text,
  TextField,
  touchSize,
} from '@/components';
import { mayClose, useKeptForm } from '@/navigation';
import { checkDraft, type QuestionDraft, type QuestionType } from './questionDraft';

const titles: Record<QuestionType, string> = {
  textField: 'Text Field',
  dropDown: 'Drop down',
  checkbox: 'Checkbox',
  radio: 'Radio',
};

interface Props {
  /** Under which it is kept while it is written. */
  name: string;
  start: QuestionDraft;
  onSave: (question: QuestionDraft) => void;
  onClose: () => void;
}

/** Writes one question. Closed without "Save", it leaves the question as it was. */
export function QuestionDialog({ name, start, onSave, onClose }: Props) {
  const form = useKeptForm({ name, keep: (typed) => typed, start, check: checkDraft, question: false });
  const { type, options } = form.values;
  return (
    <Dialog
      open
      onClose={async () => (await mayClose(form.changed)) && onClose()}
      title={titles[type]}
      action={{ label: 'Save', onPress: () => form.submit(onSave) }}
    >
      <TextField
        label="Enter Label Text"
        placeholder="Enter label text"
        maxLength={150}
        note="Max character limit 150."
        {...form.field('labelText')}
      />
      {type === 'textField' ? (
        <NumberField
          label="Enter Character Limit"
          placeholder="Enter character limit"
          {...form.field('maxCharacter')}
        />
      ) : (
        <Options
          label={`${type === 'dropDown' ? 'Dropdown' : titles[type]} Options`}
          options={options}
          error={form.errors.options}
          onChange={(options) => form.change({ options })}
        />
      )}
      <Checkbox label="Mandatory Question" {...form.field('mandatory')} />
    </Dialog>
  );
}

interface OptionsProps {
  label: string;
  options: string[];
  error?: string;
  onChange: (options: string[]) => void;
}

const Options = ({ label, options, error, onChange }: OptionsProps) => (
  <View>
    <Text kind="note" tone="quiet">{`${label} (max character limit 100.)`}</Text>
    {options.map((text, at) => (
      <View key={at} style={styles.option}>
        <View style={{ flex: 1 }}>
          <TextField
            label={`Option ${at + 1}`}
            hideLabel
            placeholder="Enter answer text"
            maxLength={100}
            value={text}
            error={text.trim() ? undefined : error}
            onChange={(changed) => onChange(options.map((one, place) => (place === at ? changed : one)))}
          />
        </View>
        {at > 0 && (
          <Pressable
            role="button"
            aria-label={`Remove option ${at + 1}`}
            onPress={() => onChange(options.filter((_, place) => place !== at))}
            style={styles.cross}
          >
            <Icon name="times" size={16} color={colors.red} />
          </Pressable>
        )}
      </View>
    ))}
    <Button kind="plain" icon="plus" label="Add More" onPress={() => onChange([...options, ''])} />
  </View>
);

const styles = StyleSheet.create({
  option: { flexDirection: 'row', alignItems: 'flex-start', marginTop: 6 },
  cross: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
});
