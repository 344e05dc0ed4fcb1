import { useState } from 'react';
import { type Load, useAction } from '@/api';
import { plainText, show, toast } from '@/basics';
import { Choice, DecisionDialog } from '@/components';
import { useAccount } from '@/storage';
import { mentorWords } from '../asMentor';
import type { MeetingQuestion } from './questions';
import { questionsAction, type Response, respond } from './requests';

interface Props {
  open: boolean;
  meetingId: string;
  menteeIds: string[];
  questions: Load<MeetingQuestion[]>;
  onSaved: () => void;
  onClose: () => void;
}

/** One response to one question, for several mentees at once. */
export function SharedResponse({ open, meetingId, menteeIds, questions, onSaved, onClose }: Props) {
  const account = useAccount();
  const [questionId, setQuestionId] = useState<string>();
  const [missing, setMissing] = useState(false);
  const [typed, setTyped] = useState('');
  const saving = useAction<Response>({
    ask: (response) => respond(account, meetingId, { menteeIds }, response),
    mayRepeat: true,
    changes: [questionsAction],
    done: ({ message }) => {
      setQuestionId(undefined);
      onSaved();
      if (message) show(toast(message));
    },
    words: mentorWords,
  });
  const save = async (text: string) => {
    setMissing(!questionId);
    return questionId !== undefined && saving.run({ questionId, text });
  };
  return (
    <DecisionDialog
      open={open}
      title="Add Response"
      message={`It goes to ${menteeIds.length === 1 ? 'one mentee' : `each of ${menteeIds.length} mentees`}, in place of what you wrote before.`}
      label="Response"
      placeholder="Enter your response"
      requiredText="Please add your response to save."
      decisions={[{ label: 'Save', decide: save }]}
      typed={typed}
      onClose={(left) => {
        setTyped(left);
        setMissing(false);
        onClose();
      }}
    >
      <Choice
        label="Question"
        required
        options={(questions.value ?? []).map(({ id, text }) => ({ value: id, label: plainText(text) }))}
        loading={questions.loading}
        failed={questions.failed}
        retry={() => void questions.refresh()}
        emptyText="Questions not added yet."
        value={questionId}
        error={missing ? 'Please choose a question.' : undefined}
        onChange={(id) => {
          setQuestionId(id);
          setMissing(false);
        }}
      />
    </DecisionDialog>
  );
}
