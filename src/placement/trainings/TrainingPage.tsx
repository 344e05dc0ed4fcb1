import { useState } from 'react';
import { isDone, reload, useAction } from '@/api';
import { confirm, filesIn, plainText, show, textIn, toast } from '@/basics';
import { Attachments, Button, Card, openLink, Row, Section, Text } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { setsOfTraining } from '../fileSets';
import { PlacementPage } from '../PlacementPage';
import { isApplied, type Slot, slotsOf, type Training } from '../records';
import {
  actionWords,
  call,
  countsName,
  deleteTraining,
  getOwnTraining,
  getTraining,
  isTaken,
  trainingAction,
  trainingGone,
  trainingsAction,
} from '../requests';

export interface OpenedTraining {
  item: Training;
}

const changes = [trainingsAction, trainingAction];

/** A training of the institute's, or one that the learner has noted down. */
export default function TrainingPage() {
  const { item } = useParams<'trainingDetailsApply'>();
  const account = useAccount();
  const { TrainingId: id } = item;
  return (
    <PlacementPage<Training, Training>
      tab="Training"
      given={item}
      title={(training) => textIn(training?.Title ?? item.Title)}
      request={getTraining(account, id)}
      listed={(title) => getOwnTraining(account, id, title)}
      gone={trainingGone}
      isOwn={(row) => row?.isOwn}
      isApplied={(training, row) => isApplied({ ...row, ...training })}
      facts={(training) => <Facts training={training} />}
      apply={(training, waits) => <Apply training={training} waits={waits} />}
      setsOf={setsOfTraining}
      adding={{
        action: 'tnp_addAttachmentForTrainingParticipants',
        payload: {
          iid: account.instituteId,
          training_id: id,
          user_id: account.learnerId,
          userRole: 'learner',
        },
        accept: isDone,
      }}
      edit={(trainingDetails) => go('EditTraining', { trainingDetails })}
      remove={() => deleteTraining(account, id)}
      changes={changes}
    />
  );
}

function Apply({ training, waits }: { training: Training; waits: boolean }) {
  const { instituteId, learnerId } = useAccount();
  const [applied, setApplied] = useState(false);
  const applying = useAction({
    ask: () =>
      call('tnp_ApplyForTraining', {
        institute_id: instituteId,
        training_id: training.TrainingId,
        student_id: learnerId,
      }),
    accept: isTaken,
    // One applies for a training once, however often it is sent.
    mayRepeat: true,
    changes: [...changes, countsName],
    done: ({ message }) => {
      setApplied(true);
      show(toast(message || 'You have applied for this training.', 'long'));
    },
    failed: () => void reload(...changes),
    words: actionWords,
  });
  const apply = async () => {
    const message = textIn(training.Title);
    if (await confirm({ title: 'Apply for this training?', message, yes: 'Apply', no: 'Cancel' }))
      void applying.run();
  };
  if (applied) return null;
  return <Button full label="Apply" loading={applying.running || waits} onPress={() => void apply()} />;
}

function Facts({ training }: { training: Training }) {
  const { attachmentJson, attachmentFilepath, OverView } = training;
  const files = [
    ...filesIn(attachmentFilepath, attachmentJson?.Images),
    ...filesIn(attachmentFilepath, attachmentJson?.Files),
  ];
  return (
    <>
      <Card>
        {!!training.Category && <Row label="Category" value={training.Category} />}
        <Row label="Organisation" value={training.organization_name || training.Organization} />
        {!!training.ResourcePerson && <Row label="Resource Person" value={training.ResourcePerson} />}
        {!!OverView && <Text>{plainText(OverView)}</Text>}
      </Card>
      {files.length > 0 && (
        <Section title="Attachments">
          <Attachments files={files} />
        </Section>
      )}
      {slotsOf(training).map((slot, at) => (
        <SlotCard key={at} slot={slot} />
      ))}
    </>
  );
}

function SlotCard({ slot }: { slot: Slot }) {
  const {
    Date: day,
    slot_title,
    slotType,
    start_time,
    end_time,
    location,
    slotLink,
    slotMeetingId,
    slotPassword,
  } = slot;
  return (
    <Card>
      <Text kind="heading">{slot_title}</Text>
      {!!slotType && <Text tone="blue">{slotType}</Text>}
      <Text kind="strong">
        {[day, [start_time, end_time].filter(Boolean).join(' - ')].filter(Boolean).join(', ')}
      </Text>
      {!!location && <Text>{location}</Text>}
      {!!slotMeetingId && <Row label="Id" value={slotMeetingId} />}
      {!!slotPassword && <Row label="Password" value={slotPassword} />}
      {!!slotLink && <Button kind="tint" icon="video" label="Join" onPress={() => void openLink(slotLink)} />}
    </Card>
  );
}
