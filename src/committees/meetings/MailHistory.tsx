import { orderedRecords, toLoad, useLoad } from '@/api';
import { Card, EmptyState, List, Screen, Text } from '@/components';
import { useParams } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { call, listWords, script } from '../requests';

interface SentMail {
  uniqueid: Id;
  mailDateTime?: string;
  senderName?: string;
  email_id_array?: string[] | string;
}

export const mailsAction = 'GetMeetingMailHistory';

export const getMails = ({ instituteId }: Account, meetingId: Id) =>
  toLoad(
    call,
    script,
    mailsAction,
    { iid: instituteId, meetingId, page_index: 1, limit: 0 },
    (reply) => orderedRecords<SentMail>(reply, 'sequenceIDArray', ({ uniqueid }) => uniqueid),
    { words: listWords },
  );

const addresses = (list: SentMail['email_id_array']) =>
  typeof list === 'string' ? list : Object.values(list ?? {}).join(', ');

/** The reminders that went out, and to whom. */
export default function MailHistory() {
  const { meetingDetails: meeting } = useParams<'EmailHistory'>();
  const mails = useLoad(getMails(useAccount(), meeting.meetingId));
  return (
    <Screen ownScroll>
      <List
        rows={mails.value ?? []}
        keyOf={({ uniqueid }) => String(uniqueid)}
        loading={mails.loading}
        failed={mails.failed}
        refresh={mails.refresh}
        refreshing={mails.refreshing}
        renderRow={({ mailDateTime, senderName, email_id_array }) => (
          <Card>
            <Text kind="strong">{mailDateTime}</Text>
            <Text tone="quiet">{`Sender ${senderName ?? ''}`}</Text>
            <Text>{addresses(email_id_array)}</Text>
          </Card>
        )}
        empty={<EmptyState icon="envelope" text="Mail has not sent yet." />}
      />
    </Screen>
  );
}
