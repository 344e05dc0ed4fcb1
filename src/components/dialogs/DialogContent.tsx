import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../buttons/Button';
import { Text } from '../text/Text';
import { colors, corners, space } from '../theme';

export interface DialogButton {
  label: string;
  onPress: () => void;
  loading?: boolean;
  disabled?: boolean;
}

export interface DialogContentProps {
  title?: string;
  message?: string;
  children?: ReactNode;
}

export const DialogContent = ({ title, message, children }: DialogContentProps) => (
  <View style={{ gap: space.medium }}>
    {!!title && (
      <Text kind="title" role="heading" style={dialogStyles.title}>
        {title}
      </Text>
    )}
    {!!message && <Text>{message}</Text>}
    {children}
  </View>
);

export interface DialogButtonsProps {
  /** What the dialog is about; the filled button. None where its content is pressed. */
  action?: DialogButton;
  /** The quiet way out. */
  cancel?: DialogButton;
}

/** Stands below what scrolls, so that it is always in view. */
export const DialogButtons = ({ action, cancel }: DialogButtonsProps) =>
  (action || cancel) && (
    <View style={dialogStyles.buttons}>
      {action && <Button {...action} full />}
      {cancel && <Button {...cancel} kind="plain" full />}
    </View>
  );

export const dialogStyles = StyleSheet.create({
  panel: { width: '88%', maxWidth: 400, borderRadius: corners.card },
  content: { padding: space.page + 4 },
  // Ends before the cross.
  title: { paddingRight: space.large },
  // What scrolls ends a little above the buttons.
  buttons: {
    gap: space.tiny,
    padding: space.page + 4,
    paddingTop: space.small,
    marginTop: -space.small,
    backgroundColor: colors.card,
  },
});
