import { useState } from 'react';
import { noConnection, useAction } from '@/api';
import { show, toast } from '@/basics';
import { Button, DecisionDialog, Screen, Section } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { Committees, GrievanceFacts } from './GrievanceFacts';
import { addFeedback } from './requests';

/** A grievance for who has raised it, who can always add a word. */
export default function GrievanceDetails() {
  const { grievanceDetails: grievance } = useParams<'GrievanceDetails'>();
  const account = useAccount();
  const [open, setOpen] = useState(false);
  const [typed, setTyped] = useState('');
  const sending = useAction({
    ask: (feedback: string) => addFeedback(account, grievance.Uniqueid, feedback),
    done: () => show(toast('Feedback added successfully.')),
    words: {
      offline: noConnection.retryToast,
      failed: toast('Something went wrong while adding feedback. Please try again later'),
      // Feedback shows nowhere, so nobody could look whether it is there.
      unknown: toast('No answer came. Your comment may have arrived; you can send it again.', 5000),
    },
  });
  return (
    <Screen footer={<Button full label="Add Feedback" onPress={() => setOpen(true)} />}>
      <GrievanceFacts grievance={grievance} />
      <Section title="Managed By">
        <Committees grievance={grievance} />
      </Section>
      <DecisionDialog
        open={open}
        title="Add Feedback"
        label="Comment"
        placeholder="Enter Comment"
        requiredText="Please enter a comment."
        typed={typed}
        decisions={[{ label: 'Add Feedback', decide: sending.run }]}
        onClose={(left) => {
          setTyped(left);
          setOpen(false);
        }}
      />
    </Screen>
  );
}
