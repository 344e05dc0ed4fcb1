import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { isDone, readNow, useAction, useLoad } from '@/api';
import { confirm, plainText, show, toast } from '@/basics';
import {
  Attachments,
  Button,
  Card,
  EmptyState,
  Loaded,
  openLink,
  PageTitle,
  ProgressDialog,
  Row,
  Screen,
  Section,
  Text,
} from '@/components';
import { go, goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { storedSets } from '../fileSets';
import { History } from '../History';
import { OwnFiles } from '../OwnFiles';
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

const setsOf = (training?: Training) =>
  storedSets(training?.participantsAttachment, training?.participantsAttachmentFilePath);

export interface OpenedTraining {
  item: Training;
}

/** One training: before applying for it and after. */
export default function TrainingPage() {
  const { item } = useRoute().params as OpenedTraining;
  const account = useAccount();
  const { TrainingId: id } = item;
  const training = useLoad(getTraining(account, id));
  const own = useLoad(getOwnTrainingIds(account, item.Title));
  const isOwn = own.value?.includes(String(id)) === true;
  const changes = [trainingsAction, trainingAction, countsName];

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
    changes,
    done: ({ message }) => {
      setApplied(true);
      show(toast(message || 'You have applied for this training.', 'long'));
    },
    words: actionWords,
  });
  const apply = async () => {
    const sure = await confirm({
      title: 'Apply for this training?',
      message: item.Title ?? '',
      yes: 'Apply',
      no: 'Cancel',
    });
    if (sure) void applying.run();
  };
  const deleting = useAction({
    ask: () => deleteTraining(account, id),
    accept: isTaken,
    arrived: async () => ((await readNow(getTraining(account, id))) ? undefined : {}),
    changes,
    done: () => show(toast('The training is deleted.')),
    opens: () => void goToTab('Training'),
    words: actionWords,
  });
  const remove = async () => {
    const sure = await confirm({
      title: 'Delete this training?',
      message: item.Title ?? '',
      yes: 'Delete',
      no: 'Cancel',
    });
    if (sure) void deleting.run();
  };
  return (
    <Screen refreshing={training.refreshing} onRefresh={training.refresh}>
      <PageTitle text={item.Title ?? ''} />
      <Loaded load={training} count={1}>
        {(details) => {
          if (!details) return <EmptyState icon="chalkboard-teacher" text="Training details not found." />;
          const slots = Object.values(details.Slots ?? {});
          const mayApply = !isOwn && !applied && !isApplied({ ...item, ...details });
          return (
            <>
              <Facts training={details} />
              {slots.map((slot, at) => (
                <SlotCard key={at} slot={slot} />
              ))}
              {mayApply && (
                <Button
                  full
                  label="Apply"
                  loading={applying.running || own.loading}
                  onPress={() => void apply()}
                />
              )}
              {!mayApply && (
                <OwnFiles
                  stored={setsOf(details)}
                  readStored={async () => setsOf(await readNow(getTraining(account, id)))}
                  action="tnp_addAttachmentForTrainingParticipants"
                  payload={{
                    iid: account.instituteId,
                    training_id: id,
                    user_id: account.learnerId,
                    userRole: 'learner',
                  }}
                  accept={isDone}
                  changes={trainingAction}
                />
              )}
              <History of={details.approverHistory} />
              {isOwn && (
                <>
                  <Button
                    full
                    kind="tint"
                    icon="pen"
                    label="Edit"
                    onPress={() =>
                      void go('EditTraining', { trainingDetails: details, slots: slots[0] ?? {} })
                    }
                  />
                  <Button full kind="plain" label="Delete" onPress={() => void remove()} />
                </>
              )}
            </>
          );
        }}
      </Loaded>
      <ProgressDialog open={deleting.running} text="Please wait..." />
    </Screen>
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
