/*
 * Shows the first waiting question as a dialog and hands true or false to its `answer`. Closing it
 * by the back button counts as false. It stands on `OverlayFrame` because `Overlay` draws this
 * component itself and would put another one inside each question.
 */
import { useSyncExternalStore } from 'react';
import { questions } from '@/basics';
import { DialogButtons, DialogContent, dialogStyles } from './DialogContent';
import { OverlayFrame } from './OverlayFrame';
import { useTopmost } from './useTopmost';

/** Draws what `confirm` asks, one question at a time. Mounted once at the root. */
export function Questions() {
  const topmost = useTopmost('questions');
  const question = useSyncExternalStore(questions.watch, () => questions.now()[0]);
  if (!topmost || !question) return null;
  const { title, message, yes = 'OK', no = 'Cancel', better, answer } = question;
  const agree = { label: yes, onPress: () => answer(true) };
  // The default replaces only undefined, so an empty `no` leaves out the declining button.
  const decline = no ? { label: no, onPress: () => answer(false) } : undefined;
  return (
    <OverlayFrame
      open
      onClose={() => answer(false)}
      label={title || message}
      style={dialogStyles.panel}
      contentStyle={dialogStyles.content}
      footer={
        <DialogButtons
          action={better === 'no' ? decline : agree}
          cancel={better === 'no' ? agree : decline}
        />
      }
    >
      <DialogContent title={title} message={message} />
    </OverlayFrame>
  );
}
