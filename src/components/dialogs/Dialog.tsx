import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { Spinner } from '../page/Spinner';
import { UploadProgress } from '../page/UploadProgress';
import { useInView } from '../page/useInView';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space } from '../theme';
import {
  type DialogButton,
  DialogButtons,
  type DialogButtonsProps,
  DialogContent,
  type DialogContentProps,
  dialogStyles,
} from './DialogContent';
import { Overlay } from './Overlay';

export interface DialogProps extends DialogContentProps, DialogButtonsProps {
  open: boolean;
  /** The cross and the back button; without it the dialog ends only by its buttons. */
  onClose?: () => void;
  /** A tap outside calls `onClose` too: for what is only read or chosen, never for what is typed. */
  closeOnPressMask?: boolean;
  /** In place of `action` and `cancel`. */
  footer?: ReactNode;
}

/** A dialog with content of its own. For a plain question there is `confirm`. */
export function Dialog({
  open,
  onClose,
  closeOnPressMask,
  action,
  cancel,
  footer = <DialogButtons action={action} cancel={cancel} />,
  ...content
}: DialogProps) {
  return (
    <Overlay
      open={open}
      onClose={onClose}
      closeOnPressMask={closeOnPressMask}
      cross
      label={content.title || content.message}
      style={dialogStyles.panel}
      contentStyle={dialogStyles.content}
      footer={footer}
    >
      <DialogContent {...content} />
    </Overlay>
  );
}

export interface ResultDialogProps {
  open: boolean;
  failed?: boolean;
  title?: string;
  text?: string;
  /** Milliseconds after which it closes by itself. */
  closeAfter?: number;
  /** What to do about it. */
  action?: DialogButton;
  onClose: () => void;
}

/** Says how something ended, with a big mark. */
export function ResultDialog({ open, failed, title, text, closeAfter, action, onClose }: ResultDialogProps) {
  const close = useEffectEvent(onClose);
  const inView = useInView();
  useEffect(() => {
    if (!open || !closeAfter || !inView) return;
    const timer = setTimeout(() => close(), closeAfter);
    return () => clearTimeout(timer);
  }, [open, closeAfter, inView]);

  return (
    <Overlay
      open={open}
      onClose={onClose}
      closeOnPressMask
      cross
      label={title || text}
      style={dialogStyles.panel}
      contentStyle={dialogStyles.content}
      footer={action && <DialogButtons action={action} />}
    >
      <View style={styles.result}>
        <Icon
          name={failed ? 'times-circle' : 'check-circle'}
          size={64}
          color={failed ? colors.red : colors.green}
        />
        {!!title && (
          <Text kind="title" center>
            {title}
          </Text>
        )}
        {!!text && <Text center>{text}</Text>}
      </View>
    </Overlay>
  );
}

interface ProgressDialogProps {
  open: boolean;
  text?: string;
  /** While files are sent: how far they are. */
  percent?: number;
  /** `callOff` of `useAction`, for a file that may not get on. */
  callOff?: () => void;
}

/** Bars everything while something runs that must not be interrupted. */
export function ProgressDialog({ open, text, percent, callOff }: ProgressDialogProps) {
  // Also when all is sent: a browser says so at once, while a small file still stalls.
  const canEnd = callOff !== undefined && percent !== undefined;
  return (
    <Overlay
      open={open}
      label={text}
      style={dialogStyles.panel}
      contentStyle={dialogStyles.content}
      footer={canEnd && <DialogButtons cancel={{ label: 'Cancel', onPress: callOff }} />}
    >
      <View style={{ gap: space.page }}>
        <View style={styles.progress}>
          <Spinner large />
          {!!text && <Text style={{ flexShrink: 1 }}>{text}</Text>}
        </View>
        {percent !== undefined && <UploadProgress percent={percent} />}
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  result: { alignItems: 'center', gap: space.medium, paddingVertical: space.page },
  progress: { flexDirection: 'row', alignItems: 'center', gap: space.page },
});
