/*
 * Wraps a `TextInput` that gives up its focus when the on-screen keyboard goes away, and draws the
 * placeholder as a text of its own above it. The ref ties the two together: the keyboard effect
 * blurs the input through it, and a tap on the placeholder focuses it.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { useKeyboard } from '../page/useKeyboard';
import { Text } from '../text/Text';
import { colors, touchSize, type } from '../theme';

type Passed =
  'value' | 'onChangeText' | 'placeholder' | 'style' | 'keyboardType' | 'maxLength' | 'autoCapitalize';

export interface KeyboardAwareInputBoxProps extends Pick<TextInputProps, Passed | 'editable' | 'multiline'> {
  onSubmitEditing?: () => void;
  onBlur?: () => void;
  onLayout?: TextInputProps['onLayout'];
}

/** A box that ends its editing when the keyboard closes. New screens use `TextField`. */
export function KeyboardAwareInputBox({
  placeholder,
  style,
  onSubmitEditing,
  onBlur,
  editable,
  multiline = false,
  ...rest
}: KeyboardAwareInputBoxProps) {
  const input = useRef<TextInput>(null);
  const { keyboardVisible } = useKeyboard();

  // Hiding the keyboard can leave an input focused, as Android's back button does; blurring it
  // makes `onBlur` run then too. The effect runs on mount and when visibility changes, not on
  // focus, so typing on a hardware keyboard isn't cut off.
  useEffect(() => {
    if (!keyboardVisible) input.current?.blur();
  }, [keyboardVisible]);

  return (
    <View>
      <TextInput
        {...rest}
        ref={input}
        aria-label={placeholder}
        editable={editable !== false}
        multiline={multiline}
        numberOfLines={multiline ? 6 : 1}
        onSubmitEditing={() => onSubmitEditing?.()}
        onBlur={() => onBlur?.()}
        style={[styles.box, multiline && { textAlignVertical: 'top' }, style]}
      />
      {rest.value === '' && !!placeholder && (
        <Text style={styles.placeholder} onPress={() => input.current?.focus()} aria-hidden>
          {placeholder}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    ...type.text,
    lineHeight: 18,
    color: colors.ink,
    backgroundColor: colors.card,
    minHeight: touchSize,
    borderWidth: 1,
    borderColor: '#E4E4E4',
    borderRadius: 4,
    padding: 12,
    paddingHorizontal: 16,
  },
  placeholder: { position: 'absolute', left: 20, top: 12, color: '#999', fontSize: 14 },
});
