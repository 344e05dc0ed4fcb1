import { useState } from 'react';
import { useAction } from '@/api';
import { show, snackbar, toast } from '@/basics';
import { Dialog, Stars, TextField } from '@/components';
import { useAccount, useKept } from '@/storage';
import { rateCourse, studyWords } from './requests';

interface Props {
  open: boolean;
  onClose: () => void;
  courseId: string;
  learnerUid: string;
}

/** Asks whoever has completed a course what it was like. */
export function RatingDialog({ open, onClose, courseId, learnerUid }: Props) {
  const account = useAccount();
  const [rating, setRating] = useState(0);
  const comment = useKept(account, `courseFeedback.${courseId}`, '');
  const close = () => {
    comment.change('');
    setRating(0);
    onClose();
  };
  const send = useAction({
    ask: () => rateCourse(account, { courseId, learnerUid, rating, comment: comment.value }),
    // The later rating counts.
    mayRepeat: true,
    words: studyWords,
    done() {
      show(toast('Thank you for your valued feedback.'));
      close();
    },
  });
  const submit = () => (rating > 0 ? void send.run() : show(snackbar('Ratings Should not be 0.', 'long')));
  return (
    <Dialog
      open={open}
      onClose={send.running ? undefined : close}
      title="Submit Course Feedback"
      action={{ label: 'Submit', onPress: submit, loading: send.running }}
      cancel={{ label: 'Cancel', onPress: close, disabled: send.running }}
    >
      <Stars value={rating} onChange={setRating} disabled={send.running} />
      <TextField
        multiline
        placeholder="Feedback for course"
        value={comment.value}
        onChange={comment.change}
        disabled={send.running}
      />
    </Dialog>
  );
}
