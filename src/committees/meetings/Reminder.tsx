import { useState } from 'react';
import { foundNew, readNow, toLoad, useAction, useLoad, usePagedList } from '@/api';
import { confirm, encodeToBase64, listIn, personName, sameId, show, snackbar, wordIn } from '@/basics';
import {
  Button,
  Checkbox,
  Choice,
  Choices,
  DecisionDialog,
  Menu,
  optionsFrom,
  Screen,
  TextField,
} from '@/components';
import { goToTab, useForm, useKeptForm, useParams } from '@/navigation';
import { type Account, type Id, useAccount, useStored } from '@/storage';
import { readableText } from '../records';
import { actionWords, call, getMembers, listWords, script } from '../requests';
import { getMails, mailsAction } from './MailHistory';

interface Template {
  template_name: string;
  subject: string;
  content: string;
  /** None for the one that comes with the application. */
  uniqueid?: Id;
}

/** The portal fills in what stands within braces. */
const ownTemplate: Template = {
  template_name: 'Default Template 1',
  subject: 'Reminder about {Meeting_name} of {Committee_name} – {Meeting_date}',
  content:
    'Hello, This is a friendly reminder that we have a meeting {Meeting_name} of {Committee_name} \n scheduled on: {Meeting_date} at {Meeting_start_time} \n Please find attached link of meeting.{Meeting_link} \n I look forward to meeting with you. \nKind Regards,\n{Meeting_organizer}',
};

const templatesAction = 'GetMailTemplateList';

const getTemplates = ({ instituteId }: Account) =>
  toLoad(
    call,
    script,
    templatesAction,
    { iid: instituteId },
    ({ data }) => [
      ownTemplate,
      ...listIn<Template>(data).map((one) => ({
        ...one,
        subject: readableText(one.subject),
        content: readableText(one.content),
      })),
    ],
    { words: listWords },
  );

const keyOf = ({ uniqueid }: Template) => String(uniqueid ?? 'own');

const wordsIn = (name: string) => wordIn(name).split(/\s+/);

interface Mail {
  to: string;
  members: Id[];
  subject: string;
  content: string;
  keeps: boolean;
  name: string;
}

/** Reminds the members of a meeting by mail. */
export default function Reminder() {
  const { meetingDetails: meeting } = useParams<'SendEmailtoAttendees'>();
  const account = useAccount();
  const { instituteId, userId } = account;
  const [search, setSearch] = useState('');
  const members = usePagedList(getMembers(account, meeting.committeeId ?? '', { search, rights: '' }));
  const templates = useLoad(getTemplates(account));
  const [chosen, setChosen] = useState<string>();
  const template = templates.value?.find((one) => keyOf(one) === chosen);
  const [renaming, setRenaming] = useState(false);

  const missing = 'Please fill required fields';
  const form = useKeptForm<Mail>({
    name: `reminder ${meeting.meetingId}`,
    keep: (typed) => typed,
    start: { to: 'all', members: [], subject: '', content: '', keeps: false, name: '' },
    check: ({ to, members, subject, content, keeps, name }) => ({
      members: to === 'custom' && members.length === 0 ? 'Please select at least one member' : undefined,
      subject: subject ? undefined : missing,
      content: content ? undefined : missing,
      name: keeps && !name ? 'Please enter template name' : undefined,
    }),
  });
  const { to, keeps, subject, content } = form.values;
  const startFrom = async (key: string) => {
    const next = templates.value?.find((one) => keyOf(one) === key);
    const isOwn = (subject || content) && (subject !== template?.subject || content !== template?.content);
    const replaces =
      !isOwn ||
      (await confirm({
        title: 'Replace what you have written?',
        message: 'The template takes the place of your subject and content.',
        yes: 'Replace',
        no: 'Cancel',
        better: 'no',
      }));
    if (!next || !replaces) return;
    setChosen(key);
    form.change({ subject: next.subject, content: next.content });
  };
  const { facultyData } = useStored();
  const ownNames = wordsIn(personName(facultyData?.firstName, facultyData?.lastName));
  const sending = useAction<Mail, string[]>({
    draft: form.draft,
    // Nobody is to be reminded twice. The list tells only who has sent one.
    ...foundNew({
      rows: () => readNow(getMails(account, meeting.meetingId)),
      idOf: ({ uniqueid }) => uniqueid,
      isSent: ({ senderName }) =>
        senderName ? ownNames.every((name) => wordsIn(senderName).includes(name)) : undefined,
    }),
    ask: (mail) =>
      call(script, 'sendMeetingReminderMail', {
        iid: String(instituteId),
        sendToType: mail.to,
        memberIdArray: mail.to === 'custom' ? mail.members.map(String) : [],
        facultyId: userId,
        meetingId: meeting.meetingId,
        subject: encodeToBase64(mail.subject),
        content: encodeToBase64(mail.content),
        isSavedAsTemplate: mail.keeps || '',
        templateName: mail.name || 'new',
        committeeId: meeting.committeeId,
      }),
    accept: ({ success, status }) => success === 'true' && status !== 'failed',
    changes: [templatesAction, mailsAction],
    done: ({ message }) => {
      form.saved();
      show(snackbar(message || 'The reminder is sent.', 'long'));
    },
    opens: () => void goToTab('MeetingsScreen'),
    words: actionWords,
  });

  /** The chosen template as it is to be: a colleague may be changing it too. */
  const wording = useForm<Template>({ start: template ?? ownTemplate, question: false });
  const changing = useAction({
    latest: async ({ uniqueid }: Template) => {
      const now = (await readNow(getTemplates(account))).find((one) => sameId(one.uniqueid, uniqueid));
      return wording.onTop(now);
    },
    ask: ({ uniqueid, ...texts }) =>
      call(script, 'UpdateMailTemplate', {
        facultyId: userId,
        subject: texts.subject,
        content: encodeToBase64(texts.content),
        template_name: texts.template_name,
        templateId: uniqueid,
      }),
    mayRepeat: true,
    changes: [templatesAction],
    done: () => {
      wording.saved();
      // Also when it was saved only after a question.
      setRenaming(false);
      show(snackbar('The template is saved.'));
    },
    words: actionWords,
  });
  const keep = (texts: Partial<Template>) =>
    new Promise<boolean>((resolve) => {
      wording.reset();
      wording.change(texts);
      wording.submit(async (changed) => resolve(await changing.run(changed)));
    });
  const deleting = useAction({
    ask: (id: Id) => call(script, 'DeleteMailTemplate', { templateId: id }),
    mayRepeat: true,
    changes: [templatesAction],
    done: () => setChosen(undefined),
    words: actionWords,
  });
  const remove = async ({ uniqueid = '', template_name }: Template) => {
    if (
      await confirm({ title: 'Delete this template?', message: template_name, yes: 'Delete', no: 'Cancel' })
    )
      void deleting.run(uniqueid);
  };

  return (
    <Screen
      footer={
        <Button
          full
          icon="paper-plane"
          label="Send"
          loading={sending.running}
          onPress={() => form.submit(sending.run, (problem) => show(snackbar(problem, 'long')))}
        />
      }
    >
      <Choice
        label="Send To"
        required
        options={[
          { value: 'all', label: 'All members' },
          { value: 'notResponded', label: 'Members who has not yet confirmed meeting request' },
          { value: 'custom', label: 'Custom members' },
        ]}
        {...form.field('to')}
      />
      {to === 'custom' && (
        <Choices<Id>
          label="Members"
          required
          people
          {...members}
          options={members.rows.map(({ userId: id = '', fName, lName, committeeRole }) => ({
            value: id,
            label: personName(fName, lName),
            note: committeeRole,
          }))}
          onSearch={setSearch}
          {...form.field('members')}
        />
      )}
      <Choice
        label="Template"
        placeholder="Start from a template"
        {...optionsFrom(templates, (one) => ({
          value: keyOf(one),
          label: one.template_name,
        }))}
        value={chosen}
        onChange={(key) => void startFrom(key)}
      />
      {template?.uniqueid !== undefined && (
        <Menu
          label="Manage Template"
          items={[
            {
              label: 'Save subject and content in this template',
              icon: 'save',
              onPress: () => void keep({ subject, content }),
            },
            { label: 'Rename', icon: 'pen', onPress: () => setRenaming(true) },
            { label: 'Delete', icon: 'trash', danger: true, onPress: () => void remove(template) },
          ]}
        />
      )}
      <TextField label="Subject" required grows {...form.field('subject')} />
      <TextField label="Content" required multiline {...form.field('content')} />
      <Checkbox label="Save as a new template" {...form.field('keeps')} />
      {keeps && <TextField label="Template Name" required {...form.field('name')} />}
      <DecisionDialog
        open={renaming}
        title="Rename Template"
        label="Template Name"
        requiredText="Please enter template name"
        typed={template?.template_name}
        decisions={[
          {
            label: 'Save',
            decide: (name) => keep({ template_name: name }),
          },
        ]}
        onClose={() => setRenaming(false)}
      />
    </Screen>
  );
}
