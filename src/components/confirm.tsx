import { useSyncExternalStore } from 'react';
import { DialogContent, dialogStyles } from './DialogContent';
import { OverlayFrame } from './OverlayFrame';
import { sharedValue } from './sharedValue';
import { useTopmost } from './useTopmost';

export interface Question {
  title?: string;
  message?: string;
  yes?: string;
  /** Left empty: there is nothing to decide, only to read. */
  no?: string;
}

interface Waiting extends Question {
  answer: (yes: boolean) => void;
}

const waiting = sharedValue<Waiting[]>([]);

/** Asks from anywhere, React or not. The back button means no. */
export const confirm = (question: Question) =>
  new Promise<boolean>((resolve) => {
    const asked: Waiting = {
      ...question,
      answer(yes) {
        waiting.set(waiting.now().filter((other) => other !== asked));
        resolve(yes);
      },
    };
    waiting.set([...waiting.now(), asked]);
  });

/** Draws what `confirm` asks, one question at a time. Mounted once at the root. */
export function Questions() {
  const topmost = useTopmost('questions');
  const question = useSyncExternalStore(waiting.watch, () => waiting.now()[0]);
  if (!topmost || !question) return null;
  const { title, message, yes = 'OK', no = 'Cancel', answer } = question;
  return (
    <OverlayFrame
      open
      onClose={() => answer(false)}
      label={title || message}
      style={dialogStyles.panel}
      contentStyle={dialogStyles.content}
    >
      <DialogContent
        title={title}
        message={message}
        action={{ label: yes, onPress: () => answer(true) }}
        cancel={no ? { label: no, onPress: () => answer(false) } : undefined}
      />
    </OverlayFrame>
  );
}
