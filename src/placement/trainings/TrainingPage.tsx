import { useState } from 'react';
import { isDone, useAction, useLoad } from '@/api';
import { confirm, plainText, show, toast } from '@/basics';
import { Attachments, Button, Card, openLink, Row, Section, Text } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { setsOfTraining } from '../fileSets';
import { PlacementPage } from '../PlacementPage';
import { filesIn, isApplied, type Slot, type Training } from '../records';
import {
  actionWords,
  call,
  countsName,
  deleteTraining,
  getOwnTrainingIds,
  getTraining,
  isTaken,
  trainingAction,
  trainingsAction,
} from '../requests';

export interface OpenedTraining {
  item: Training;
}

/** A training of the institute's, or one that the learner has noted down. */
export default function TrainingPage() {
  const { item } = useParams<'trainingDetailsApply'>();
  const account = useAccount();
  const { TrainingId: id, Title: title = '' } = item;
  const request = getTraining(account, id);
  const load = useLoad(request);
  const own = useLoad(getOwnTrainingIds(account, title));
  const isOwn = own.value?.includes(String(id)) === true;
  const changes = [trainingsAction, trainingAction];

  const [applied, setApplied] = useState(false);
  const applying = useAction({
    ask: () =>
      call('tnp_ApplyForTraining', {
        institute_id: account.instituteId,
        training_id: id,
        student_id: account.learnerId,
      }),
    accept: isTaken,
    // One applies for a training once, however often it is sent.
    mayRepeat: true,
    changes: [...changes, countsName],
    done: ({ message }) => {
      setApplied(true);
      show(toast(message || 'You have applied for this training.', 'long'));
    },
    words: actionWords,
  });
  const apply = async () => {
    const question = { title: 'Apply for this training?', message: title, yes: 'Apply', no: 'Cancel' };
    if (await confirm(question)) void applying.run();
  };
  const mayApply = !isOwn && !applied && !isApplied({ ...item, ...load.value });
  return (
    <PlacementPage
      tab="Training"
      title={title}
      request={request}
      load={load}
      gone="Training details not found."
      isOwn={isOwn}
      facts={(training) => <Facts training={training} />}
      apply={
        mayApply
          ? () => (
              <Button
                full
                label="Apply"
                loading={applying.running || own.loading}
                onPress={() => void apply()}
              />
            )
          : undefined
      }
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
      edit={(training) =>
        go('EditTraining', { trainingDetails: training, slots: Object.values(training.Slots ?? {})[0] ?? {} })
      }
      remove={() => deleteTraining(account, id)}
      changes={changes}
    />
  );
}

function Facts({ training }: { training: Training }) {
  const { attachmentJson, attachmentFilepath, OverView = '' } = training;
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
      {Object.values(training.Slots ?? {}).map((slot, at) => (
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
