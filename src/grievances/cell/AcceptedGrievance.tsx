import { useState } from 'react';
import { isDone, Problem, readNow, useAction, useLoad, wait } from '@/api';
import { formatDate, isSameText, listIn, personName, saysOf, show, snackbar, textIn, wordIn } from '@/basics';
import { Button, Card, DecisionDialog, Screen, Section, Timeline } from '@/components';
import { go, useParams } from '@/navigation';
import { type Account, store, useAccount } from '@/storage';
import { Committees, GrievanceFacts } from '../GrievanceFacts';
import { codes, committeesOf, type Grievance, type Remark } from '../records';
import { acceptedAction, countsAction, getTakenUp, updateStatus, wordsOf } from '../requests';

type Step = typeof codes.inProgress | typeof codes.closed;

interface Note {
  step: Step;
  remark: string;
}

const remarksOf = ({ remarkObject }: Grievance) => listIn<Remark>(remarkObject);

/** What somebody has to have seen who decides about it. */
const seenOf = (grievance: Grievance) =>
  saysOf([textIn(grievance.Status), remarksOf(grievance).length, committeesOf(grievance)]);

/** How often one has noted this oneself, as far as the remarks tell whose they are. */
const timesNoted = (grievance: Grievance, remark: string, { firstName }: Account) =>
  remarksOf(grievance).filter(
    ({ remark: noted, userName }) =>
      isSameText(noted, remark) && (!userName || wordIn(userName).includes(wordIn(firstName))),
  ).length;

/** A grievance that the cell has taken up: who deals with it, what was done, and its end. */
export default function AcceptedGrievance() {
  const { grievanceDetails: given } = useParams<'ViewEGrievanceDetails'>();
  const account = useAccount();
  const load = useLoad(getTakenUp(account, given));
  const grievance: Grievance = { ...given, ...load.value };
  const remarks = remarksOf(grievance);
  const [step, setStep] = useState<Step>();
  const [typed, setTyped] = useState('');

  const readAgain = async () => (await readNow(getTakenUp(account, given))) ?? grievance;
  const noting = useAction<Note, Grievance>({
    // Nobody closes a grievance without having read what a colleague has just noted.
    before: async () => {
      // On a slow line what is on the screen has to do.
      const shown = wait(5000).then(() => grievance);
      const now = await Promise.race([readAgain(), shown]).catch(() => grievance);
      if (seenOf(now) === seenOf(grievance)) return now;
      load.replace(now);
      throw new Problem('refused', {
        success: 'true',
        message: 'A colleague has dealt with this grievance meanwhile. Please read what is new first.',
      });
    },
    ask: ({ step, remark }) => updateStatus(account, given.Uniqueid, step, remark),
    accept: isDone,
    arrived: async ({ remark }, before) => {
      const now = await readAgain();
      return timesNoted(now, remark, account) > timesNoted(before, remark, account) ? { now } : undefined;
    },
    changes: [acceptedAction, countsAction],
    done: ({ now }, { step, remark }) => {
      const { facultyData } = store.now();
      const mine: Remark = {
        added_on: formatDate(new Date(), 'DD MMM, YYYY | hh:mmA'),
        userName: personName(facultyData?.firstName, facultyData?.lastName),
        remark,
      };
      const remarkObject = Object.fromEntries([...remarks, mine].entries());
      load.replace(now ?? { ...grievance, Status: step, remarkObject });
      show(snackbar('Remark Added Successfully...', 'long'));
    },
    words: wordsOf('Failed to add remark, please try again later.'),
  });
  const hasCommittee = committeesOf(grievance).length > 0;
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
        <Committees grievance={grievance} />
        <Button
          full
          kind="tint"
          icon={hasCommittee ? 'pen' : 'plus'}
          label={hasCommittee ? 'Edit Committees' : 'Assign Committee'}
          onPress={() =>
            void go('AssignCommittee', { grievanceDetails: grievance, isEditing: String(hasCommittee) })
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
