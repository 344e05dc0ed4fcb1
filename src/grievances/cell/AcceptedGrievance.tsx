import { useState } from 'react';
import { findRow, isDone, useAction } from '@/api';
import { formatDate, personName, show, snackbar } from '@/basics';
import { Button, Card, DecisionDialog, Screen, Section, Timeline } from '@/components';
import { go, useParams } from '@/navigation';
import { store, useAccount } from '@/storage';
import { Committees, GrievanceFacts } from '../GrievanceFacts';
import { codes, committeesOf, type Grievance, type Remark } from '../records';
import { acceptedAction, countsAction, getAccepted, noFilter, updateStatus, wordsOf } from '../requests';

type Step = typeof codes.inProgress | typeof codes.closed;

const remarksOf = ({ remarkObject }: Grievance) => Object.values(remarkObject ?? {});

/** A grievance that the cell has taken up: who deals with it, what was done, and its end. */
export default function AcceptedGrievance() {
  const { grievanceDetails: given } = useParams<'ViewEGrievanceDetails'>();
  const account = useAccount();
  const [step, setStep] = useState<Step>();
  const [typed, setTyped] = useState('');
  /** What was added here since the list was read. */
  const [status, setStatus] = useState(given.Status);
  const [added, setAdded] = useState<Remark[]>([]);
  const grievance = { ...given, Status: status };
  const remarks = [...remarksOf(given), ...added];

  const noting = useAction({
    ask: (note: { step: Step; remark: string }) =>
      updateStatus(account, given.Uniqueid, note.step, note.remark),
    accept: isDone,
    arrived: async ({ remark }) => {
      const now = await findRow(
        getAccepted(account, noFilter),
        ({ Uniqueid }) => String(Uniqueid) === String(given.Uniqueid),
      );
      const known = remarks.filter((one) => one.remark === remark).length;
      return now && remarksOf(now).filter((one) => one.remark === remark).length > known
        ? { status: 'success' }
        : undefined;
    },
    changes: [acceptedAction, countsAction],
    done: (_, note) => {
      const { facultyData } = store.now();
      setStatus(note.step);
      setAdded((all) => [
        ...all,
        {
          added_on: formatDate(new Date(), 'DD MMM, YYYY | hh:mmA'),
          userName: personName(facultyData?.firstName, facultyData?.lastName),
          remark: note.remark,
        },
      ]);
      show(snackbar('Remark Added Successfully...', 'long'));
    },
    words: wordsOf('Failed to add remark, please try again later.'),
  });
  const hasCommittee = committeesOf(given).length > 0;
  return (
    <Screen
      footer={
        <>
          <Button full label="Mark as in progress" onPress={() => setStep(codes.inProgress)} />
          <Button full kind="tint" label="Close grievance" onPress={() => setStep(codes.closed)} />
        </>
      }
    >
      <GrievanceFacts grievance={grievance} withRaiser />
      <Section title="Manage By">
        <Committees grievance={given} />
        <Button
          full
          kind="tint"
          icon={hasCommittee ? 'pen' : 'plus'}
          label={hasCommittee ? 'Edit Committees' : 'Assign Committee'}
          onPress={() =>
            void go('AssignCommittee', { grievanceDetails: given, isEditing: String(hasCommittee) })
          }
        />
      </Section>
      {remarks.length > 0 && (
        <Section title="Member Remarks">
          <Card>
            <Timeline
              entries={remarks.map(({ added_on, userName = '', remark = '' }) => ({
                title: remark,
                note: [userName, added_on].filter(Boolean).join(', '),
              }))}
            />
          </Card>
        </Section>
      )}
      <DecisionDialog
        open={step !== undefined}
        title="Add Remark"
        message={
          step === codes.closed ? 'The grievance will be closed.' : 'The grievance will be in progress.'
        }
        placeholder="Enter Remark Here"
        requiredText="Please add a remark to proceed."
        maxLength={1500}
        typed={typed}
        decisions={[
          { label: 'Add Remark', decide: (remark) => noting.run({ step: step ?? codes.inProgress, remark }) },
        ]}
        onClose={(left) => {
          setTyped(left);
          setStep(undefined);
        }}
      />
    </Screen>
  );
}
