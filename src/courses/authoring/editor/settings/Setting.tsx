import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { readNow, useAction } from '@/api';
import { show as say, toast } from '@/basics';
import { Card, colors, Dialog, type FieldProps, Icon, Status, space, Text } from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { courseWords } from '../../../requests';
import { type CourseSettings, getSettings, type SettingName, saveSetting, settingChanges } from './settings';

interface Field<Value> extends FieldProps {
  value: Value;
  onChange: (value: Value) => void;
}

interface Props<Name extends SettingName> {
  name: Name;
  label: string;
  settings: CourseSettings;
  /** How the stored value is drawn; as a text unless given. */
  show?: (value: CourseSettings[Name]) => ReactNode;
  edit: (field: Field<CourseSettings[Name]>) => ReactNode;
}

const isEmpty = (value: unknown) =>
  value === undefined || value === '' || (Array.isArray(value) && value.length === 0);

/** One setting as it is stored, and the dialog that changes it. What is typed there stays until it is saved or cancelled. */
export function Setting<Name extends SettingName>({ name, label, settings, show, edit }: Props<Name>) {
  const { courseId } = useParams<'ConfigureCourseScreen'>();
  const account = useAccount();
  const stored = settings[name];
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  const form = useKeptForm<{ value: CourseSettings[Name] }>({
    name: `courseSetting.${courseId}.${name}`,
    // A chosen picture is too large to be kept on the device.
    keep: (typed) => (name === 'thumbnail' ? {} : typed),
    start: { value: stored },
    check: ({ value }) => ({ value: isEmpty(value) ? `${label} cannot be empty.` : undefined }),
  });
  const saving = useAction({
    latest: async (typed: typeof form.values) => {
      // A picture just takes the place of the one before.
      if (name === 'thumbnail') return typed;
      const { [name]: now } = await readNow(getSettings(account, courseId));
      // A list that comes back empty may just be missing: nothing is thrown away for that.
      return form.onTop({ value: isEmpty(now) ? undefined : now });
    },
    ask: ({ value }) => saveSetting(account, courseId, name, value),
    accept: ({ success, courseTextIdExists }) => success === 'true' && courseTextIdExists !== 'yes',
    mayRepeat: true,
    changes: settingChanges,
    done() {
      say(toast('Saved'));
      form.saved();
      close();
    },
    failed: ({ courseTextIdExists }) =>
      courseTextIdExists === 'yes' && form.showErrors({ value: 'Another course has this id already.' }),
    words: {
      ...courseWords,
      failed: (_, { courseTextIdExists }) => (courseTextIdExists === 'yes' ? undefined : courseWords.failed),
    },
  });
  const save = () => (form.changed ? form.submit(saving.run) : close());
  const cancel = () => {
    form.reset();
    close();
  };
  return (
    <>
      <Card onPress={() => setOpen(true)}>
        <View style={styles.line}>
          <View style={styles.words}>
            <Text kind="note" tone="quiet">
              {label}
            </Text>
            {show ? show(stored) : <Text>{String(stored ?? '') || '-'}</Text>}
            {form.changed && !open && <Status word="Not saved yet" tone="amber" icon="pen" />}
          </View>
          <Icon name="pen" size={14} color={colors.blue} />
        </View>
      </Card>
      <Dialog
        open={open}
        title={label}
        onClose={saving.running ? undefined : close}
        action={{ label: 'Save', loading: saving.running, onPress: save }}
        cancel={{ label: 'Cancel', disabled: saving.running, onPress: cancel }}
      >
        {edit({ label, hideLabel: true, disabled: saving.running, ...form.field('value') } as Field<
          CourseSettings[Name]
        >)}
      </Dialog>
    </>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, gap: space.tiny },
});
