import { NavigationContext } from '@react-navigation/native';
import { useContext, useRef, useState } from 'react';
import type { FeedbackModal } from './FeedbackModal';
import { feedbackConfig } from './requests';

interface Outcomes {
  /** The user isn't asked: they have answered before, or the prompt is switched off. */
  onNoPrompt?: (why: 'answered' | 'off') => void;
  /** The user has answered or closed the prompt. */
  onClose?: () => void;
}

/**
 * For a screen that has just done its job for the user:
 * `const { askForRating, ratingPrompt } = useRatingPrompt({ onClose: goBack })`. Draw `ratingPrompt` anywhere.
 */
export function useRatingPrompt({ onNoPrompt, onClose }: Outcomes = {}) {
  const navigation = useContext(NavigationContext);
  const [Prompt, setPrompt] = useState<typeof FeedbackModal>();
  const [open, setOpen] = useState(false);
  const isOpen = useRef(false);

  /** Never over another screen that the user has opened meanwhile. */
  const whenInView = (action: () => void) => {
    if (!navigation || navigation.isFocused()) return action();
    const stop = navigation.addListener('focus', () => {
      stop();
      action();
    });
  };

  const change = (next: boolean) => {
    if (isOpen.current === next) return;
    isOpen.current = next;
    setOpen(next);
    if (!next) onClose?.();
  };

  const askForRating = async () => {
    const decision = await feedbackConfig();
    const loaded = decision === 'ask' && (await import('./FeedbackModal').catch(() => undefined));
    whenInView(() => {
      if (!loaded) return onNoPrompt?.(decision === 'answered' ? 'answered' : 'off');
      setPrompt(() => loaded.FeedbackModal);
      change(true);
    });
  };

  const ratingPrompt = Prompt && <Prompt inAppRatingModal={open} setInAppRatingModal={change} />;
  return { askForRating, ratingPrompt };
}
