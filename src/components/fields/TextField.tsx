import { type RefObject, useLayoutEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { fitHeight } from '@/platform/fitHeight';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { colors, space, touchSize } from '../theme';
import { Field, type FieldProps } from './Field';

type Passed =
  | 'value'
  | 'placeholder'
  | 'keyboardType'
  | 'maxLength'
  | 'autoCapitalize'
  | 'autoComplete'
  | 'autoFocus'
  | 'multiline';

export interface TextFieldProps extends FieldProps, Pick<TextInputProps, Passed> {
  ref?: RefObject<TextInput | null>;
  onChange?: (text: string) => void;
  /** Hides what is typed until the eye, or the icon before it, is pressed. */
  password?: boolean;
  /** One line that becomes several when the text needs them. */
  grows?: boolean;
  icon?: IconName;
  /** The field that the keyboard's "next" key goes to. */
  next?: RefObject<TextInput | null>;
  /** The keyboard's "done" key, in the last field of a form. */
  onSubmit?: () => void;
  onBlur?: () => void;
  /** Puts a cross at the end while there is a text. */
  onClear?: () => void;
}

export function TextField({
  ref,
  label,
  hideLabel,
  required,
  error,
  note,
  disabled,
  attempt,
  password,
  icon,
  next,
  onSubmit,
  onBlur,
  onClear,
  multiline,
  grows = false,
  onChange,
  ...text
}: TextFieldProps) {
  const [focused, setFocused] = useState(false);
  const [seen, setSeen] = useState(false);
  const own = useRef<TextInput>(null);
  const input = ref ?? own;
  const several = multiline || grows;
  useLayoutEffect(() => {
    if (several && input.current) fitHeight(input.current);
  }, [several, input, text.value]);
  return (
    <Field
      {...{ label, hideLabel, required, error, note, disabled, attempt, focused, icon, input }}
      onIcon={password ? () => setSeen(!seen) : undefined}
      onClear={text.value ? onClear : undefined}
    >
      <TextInput
        {...text}
        ref={input}
        aria-label={label || text.placeholder}
        onChangeText={onChange}
        editable={!disabled}
        multiline={several}
        blurOnSubmit={grows || undefined}
        secureTextEntry={password && !seen}
        autoCapitalize={password ? 'none' : text.autoCapitalize}
        autoCorrect={password ? false : undefined}
        placeholderTextColor={colors.quiet}
        returnKeyType={next ? 'next' : multiline ? undefined : 'done'}
        submitBehavior={next ? 'submit' : grows ? 'blurAndSubmit' : undefined}
        onSubmitEditing={() => (next ? next.current?.focus() : onSubmit?.())}
        onFocus={() => setFocused(true)}
        onBlur={() => {
          setFocused(false);
          onBlur?.();
        }}
        style={[styles.input, several && styles.growing, multiline && styles.tall]}
      />
      {password && (
        <Pressable
          role="button"
          aria-label={seen ? 'Hide password' : 'Show password'}
          onPress={() => setSeen(!seen)}
          style={styles.eye}
        >
          <Icon name={seen ? 'eye' : 'eye-slash'} size={18} color={colors.quiet} />
        </Pressable>
      )}
    </Field>
  );
}

const styles = StyleSheet.create({
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: touchSize,
    paddingHorizontal: space.page - 2,
    paddingVertical: space.small,
    fontSize: 16,
    color: colors.ink,
    // The border around the field shows the focus; a browser's own ring would lie over it.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  // Phones do so by themselves.
  growing: { fieldSizing: 'content', paddingVertical: 14 } as object,
  tall: { minHeight: 112, paddingVertical: space.medium, textAlignVertical: 'top' },
  eye: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
});
