/*
 * Takes a star rating and a comment for a course and sends both as one request. The comment is
 * held by useKept under a key made from the course id, while the stars are plain component state
 * that starts at 0. Submit checks the stars before it runs the action. An accepted reply resets
 * both values and closes the dialog before the caller hears of it.
 */
import { useState } from 'react';
import { type Reply, useAction, type Words } from '@/api';
import { show, snackbar } from '@/basics';
import { Dialog, Stars, TextField } from '@/components';
import { type Account, useAccount, useKept } from '@/storage';
import { askLms, studiedCourse } from './requests';

interface CourseRating {
  courseId: string;
  learnerUid: string;
  /** Of five. */
  rating: number;
  comment: string;
}

const rateCourse = (account: Account, { courseId, learnerUid, rating, comment }: CourseRating) =>
  askLms(account, 'lms_updateCourseRating', {
    course_id: courseId,
    learner_uid: learnerUid,
    rating,
    learner_comment: comment,
  });

interface Props extends Pick<CourseRating, 'courseId' | 'learnerUid'> {
  open: boolean;
  onClose: () => void;
  title: string;
  placeholder: string;
  maxLength?: number;
  words: Words;
  onDone: (reply: Reply) => void;
  /** The portal has understood it and doesn't take it; what was typed stays. */
  onRefused?: (message: string) => void;
}

/** Asks whoever has completed a course what it was like. */
export function RatingDialog({ open, onClose, title, placeholder, maxLength, words, ...props }: Props) {
  const { courseId, learnerUid, onDone, onRefused } = props;
  const account = useAccount();
  const [rating, setRating] = useState(0);
  // The key carries the course id, so text typed about one course doesn't turn up in the dialog of
  // another.
  const comment = useKept(account, `courseFeedback.${courseId}`, '');
  // Closing by Cancel also drops the typed comment, not just the stars.
  const close = () => {
    comment.change('');
    setRating(0);
    onClose();
  };
  const send = useAction({
    ask: () => rateCourse(account, { courseId, learnerUid, rating, comment: comment.value }),
    // The later rating counts.
    mayRepeat: true,
    // A reply without a status counts as accepted: success 'true' alone passes, while success
    // 'true' with any status but 'success' goes to failed.
    accept: ({ success, status = 'success' }) => success === 'true' && status === 'success',
    changes: [studiedCourse],
    words,
    done(reply) {
      close();
      onDone(reply);
    },
    // Only replies with success 'true' that accept turned down get to onRefused. Nothing is reset
    // here.
    failed: ({ success, message = '' }) => success === 'true' && onRefused?.(message),
  });
  // Zero is the starting value, so it means that no star was chosen and nothing is sent.
  const submit = () => (rating > 0 ? void send.run() : show(snackbar('Ratings Should not be 0.', 'long')));
  return (
    <Dialog
      open={open}
      onClose={send.running ? undefined : close}
      title={title}
      action={{ label: 'Submit', onPress: submit, loading: send.running }}
      cancel={{ label: 'Cancel', onPress: close, disabled: send.running }}
    >
      <Stars value={rating} onChange={setRating} disabled={send.running} />
      <TextField
        multiline
        placeholder={placeholder}
        note={maxLength ? `Max character ${maxLength}` : undefined}
        maxLength={maxLength}
        value={comment.value}
        onChange={comment.change}
        disabled={send.running}
      />
    </Dialog>
  );
}
