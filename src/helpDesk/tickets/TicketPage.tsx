import { StyleSheet, View } from 'react-native';
import { firstRows, foundNew, isDone, toList, useAction, usePagedList } from '@/api';
import { capitalised, filesIn, listIn, saysWhatWasSent, show, toast, wordIn } from '@/basics';
import {
  Attachments,
  Button,
  Card,
  colors,
  EmptyState,
  FilesField,
  Html,
  Loaded,
  ProgressDialog,
  Screen,
  Section,
  type ShownFile,
  Status,
  space,
  Text,
  TextField,
} from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { call, queries, ticketsAction, toneOf, words } from '../requests';
import { sendWords, ticketFiles, useTicketUpload } from './files';

interface TicketDetails {
  uniqueid: Id;
  current_status?: string;
  userQuery?: string;
  description?: string;
  attachment_file_name_array?: string[];
  attachment_file_path?: string;
}

interface Message {
  name?: string;
  added_on?: string;
  comment?: string;
  attachment_array?: string[];
  attachment_file_path?: string;
}

/** By this name they write. */
const makers = 'orvastine project team';

const detailsAction = 'GetIndividualQueryDetailsWithCorrespondance';

const payload = ({ instituteId }: Account, queryId: Id, page: number) => ({
  iid: instituteId,
  queryId,
  pageIndex: page + 1,
  limitPerPage: 3,
});

/** Messages have no id: who has written what, and when, tells them apart. The ticket itself comes with them. */
const getMessages = (account: Account, id: Id) =>
  toList<Message, TicketDetails | null>(call, queries, detailsAction, (page) => payload(account, id, page), {
    beside: ({ data }) => listIn<TicketDetails>(data?.queryDetails)[0] ?? null,
    words,
    rows: ({ data }) => listIn(data?.correspondence?.data),
    keyOf: ({ name, added_on, comment }) => [name, added_on, comment].join('\n'),
    total: ({ data }) => Number(data?.correspondence?.comment_count),
    pageSize: 3,
  });

/** A ticket with all that was written about it, the newest first. */
export default function TicketPage() {
  const { queryId } = useParams<'FacultyHelpDeskQueryDetailsScreen'>();
  const account = useAccount();
  const messages = usePagedList(getMessages(account, queryId));
  const ticket = messages.beside;
  return (
    <Screen refreshing={messages.refreshing} onRefresh={messages.refresh}>
      <Loaded load={{ ...messages, value: ticket }} count={1}>
        {(details) =>
          details ? (
            <Details ticket={details} />
          ) : (
            <EmptyState icon="ticket-alt" text="Query details are not available." />
          )
        }
      </Loaded>
      {/* One can write only where the makers have an exchange open. */}
      {ticket && messages.rows.length > 0 && (
        <Section title="Correspondence">
          <Reply queryId={queryId} />
          {messages.rows.map((message, at) => (
            <MessageCard key={at} message={message} />
          ))}
          {!messages.complete && (
            <Button
              kind="tint"
              label="View older conversation"
              loading={messages.loadingMore}
              onPress={messages.more}
            />
          )}
        </Section>
      )}
    </Screen>
  );
}

function Details({ ticket }: { ticket: TicketDetails }) {
  const { uniqueid, current_status, userQuery, description } = ticket;
  const files = filesIn(ticket.attachment_file_path, ticket.attachment_file_name_array);
  return (
    <Card>
      <View style={styles.line}>
        <Text tone="quiet" style={{ flex: 1 }}>
          {uniqueid}
        </Text>
        <Status word={capitalised(current_status)} tone={toneOf(current_status)} />
      </View>
      <Text kind="heading">{userQuery}</Text>
      {!!description && <Text>{description}</Text>}
      {files.length > 0 && <Attachments files={files} />}
    </Card>
  );
}

function MessageCard({ message }: { message: Message }) {
  const { name, added_on, comment = '' } = message;
  const files = filesIn(message.attachment_file_path, message.attachment_array);
  return (
    <Card style={{ backgroundColor: name === makers ? colors.ground : colors.blueTint }}>
      <Text kind="strong">{name}</Text>
      <Text kind="note" tone="quiet">
        {added_on}
      </Text>
      <Html html={comment} />
      {files.length > 0 && <Attachments files={files} />}
    </Card>
  );
}

interface Answer {
  comment: string;
  files: ShownFile[];
}

function Reply({ queryId }: { queryId: Id }) {
  const account = useAccount();
  const form = useKeptForm<Answer>({
    name: `reply to ticket ${queryId}`,
    keep: ({ files: _, ...texts }) => texts,
    start: { comment: '', files: [] },
    check: ({ comment }) => ({ comment: comment ? undefined : 'Please Enter Description.' }),
  });
  const list = getMessages(account, queryId);
  const { upload, percent } = useTicketUpload();
  const sending = useAction<Answer, string[]>({
    draft: form.draft,
    ask: ({ comment, files }, _, signal) =>
      upload(
        'PostCommentToClientCorrespondenceFromHelpDesk',
        { role: 'Instructor', useruid: account.userId, iid: account.instituteId, comment, queryId },
        files,
        signal,
        'Correspondence_attachments[]',
      ),
    accept: isDone,
    // The makers may answer at the same moment, and a colleague with the same words.
    ...foundNew({
      rows: async () =>
        (await firstRows(list)).filter(
          ({ name }) => name !== makers && (!name || wordIn(name).includes(wordIn(account.firstName))),
        ),
      idOf: list.keyOf,
      isSent: (one, { comment }: Answer) => saysWhatWasSent([one.comment, comment]),
    }),
    changes: [detailsAction, ticketsAction],
    done: ({ message }) => {
      form.reset();
      show(toast(message || 'Your reply was sent.'));
    },
    words: sendWords,
  });
  return (
    <Card>
      <TextField
        label="Reply"
        multiline
        maxLength={250}
        placeholder="Enter Description Text"
        {...form.field('comment')}
      />
      <FilesField {...ticketFiles} {...form.field('files')} />
      <Button full label="Send" loading={sending.running} onPress={() => form.submit(sending.run)} />
      <ProgressDialog
        open={sending.running}
        text="Sending your reply ..."
        percent={percent}
        callOff={sending.callOff}
      />
    </Card>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: space.small } });
