import { useState } from 'react';
import { type Load, useAction } from '@/api';
import { plainText, show, textIn, toast } from '@/basics';
import { Choice, DecisionDialog, optionsFrom } from '@/components';
import { useAccount } from '@/storage';
import { mentorWords } from '../asMentor';
import type { MeetingMentee } from '../mentees/records';
import type { MeetingQuestion } from './questions';
import { questionsAction, type Response, respond } from './requests';

interface Props {
  open: boolean;
  meetingId: string;
  mentees: readonly MeetingMentee[];
  questions: Load<MeetingQuestion[]>;
  onSaved: () => void;
  onClose: () => void;
}

/** One response to one question, for several mentees at once. */
export function SharedResponse({ open, meetingId, mentees, questions, onSaved, onClose }: Props) {
  const account = useAccount();
  const menteeIds = mentees.map(({ menteeId }) => String(menteeId));
  const names = mentees.map(({ MenteeName }) => textIn(MenteeName) || 'one mentee').join(', ');
  /** By who is chosen: nobody gets what was meant for others. */
  const [written, setWritten] = useState<Record<string, { questionId?: string; text: string }>>({});
  const whose = menteeIds.join();
  const { questionId, text: typed } = written[whose] ?? { text: '' };
  const write = (some: Partial<{ questionId: string; text: string }>) =>
    setWritten((all) => ({ ...all, [whose]: { text: '', ...all[whose], ...some } }));
  const [missing, setMissing] = useState(false);
  const saving = useAction<Response>({
    ask: (response) => respond(account, meetingId, { menteeIds }, response),
    mayRepeat: true,
    changes: [questionsAction],
    done: ({ message }) => {
      setWritten(({ [whose]: _, ...others }) => others);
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
      message={`It goes to ${names}, in place of what you wrote before.`}
      label="Response"
      placeholder="Enter your response"
      requiredText="Please add your response to save."
      decisions={[{ label: 'Save', decide: save }]}
      typed={typed}
      onClose={(left) => {
        write({ text: left });
        setMissing(false);
        onClose();
      }}
    >
      <Choice
        label="Question"
        required
        {...optionsFrom(questions, ({ id, text }) => ({ value: id, label: plainText(text) }))}
        emptyText="Questions not added yet."
        value={questionId}
        error={missing ? 'Please choose a question.' : undefined}
        onChange={(id) => {
          write({ questionId: id });
          setMissing(false);
        }}
      />
    </DecisionDialog>
  );
}
