/*
 * Collects a ticket with optional files, checks it and uploads it, with a progress dialog on the
 * way and a closing dialog that leads to the list of tickets. The chosen module drives a second
 * load, the sub modules, whose result decides whether that field is shown and demanded. For an
 * upload whose answer is in doubt, `foundNew` gets the first rows of the ticket list and a rule
 * for recognising the new one.
 */
import { useState } from 'react';
import { firstRows, foundNew, toLoad, useAction, useLoad } from '@/api';
import { idsIn, listIn, saysWhatWasSent } from '@/basics';
import {
  Button,
  Choice,
  FilesField,
  optionsFrom,
  ProgressDialog,
  RadioButton,
  ResultDialog,
  Screen,
  type ShownFile,
  TextField,
} from '@/components';
import { goToTab, useKeptForm } from '@/navigation';
import { type Account, type Id, store, useAccount } from '@/storage';
import { call, getModules, getTickets, places, queries, thanks, ticketsAction, words } from '../requests';
import { sendWords, ticketFiles, useTicketUpload } from './files';

interface Form {
  module: string;
  subModule: string;
  subject: string;
  description: string;
  request: string;
  place: string;
  account: string;
  files: ShownFile[];
}

/** The names that the other side gives them are older than what one reads. */
const requests = [
  { value: 'General Request', label: 'General Request' },
  { value: 'Error', label: 'Change Request' },
  { value: 'New Change Request', label: 'Customization Request' },
];

/**
 * The form starts without a module, and `when` holds the request back until there is one.
 */
const getSubModules = (moduleId: string) =>
  toLoad(
    call,
    queries,
    'getHelpDeskSubModulesList',
    { module_id: moduleId },
    ({ data }) =>
      listIn<{ unique_id: Id; subModuleName: string }>(data).map(({ unique_id, subModuleName }) => ({
        value: String(unique_id),
        label: subModuleName,
      })),
    { when: moduleId !== '', onReturn: false, words },
  );

/**
 * Builds the texts that travel beside the files. The module goes out with both its id and its
 * name, the single place is wrapped in a list, and a year that the store does not know becomes an
 * empty text.
 */
const payloadOf = ({ instituteId, userId }: Account, form: Form, moduleName: string) => ({
  userRole: 'Instructor',
  useruid: userId,
  iid: instituteId,
  querySubject: form.subject,
  queryDescription: form.description,
  moduleName,
  moduleId: form.module,
  Query_occurred_in_array: [form.place],
  acyar: store.now().acaYear ?? '',
  queryType: form.request,
  accountType: form.account,
});

/** Asks the makers for help. */
export default function TicketForm() {
  const account = useAccount();
  const modules = useLoad(getModules());
  // A copy of the module in the form. It has to come first, because the form's check needs
  // `hasSubModules`, which comes from the load for this module. It is set during rendering further
  // down, and the comparison there ends the extra rendering as soon as both are equal.
  const [choice, setChoice] = useState('');
  const subModules = useLoad(getSubModules(choice));
  // False while there is no loaded list as well as for an empty one, so a module without sub
  // modules, or a load that brought nothing, does not block the form.
  const hasSubModules = (subModules.value?.length ?? 0) > 0;
  const form = useKeptForm<Form>({
    name: 'ticket',
    // Takes the files out and keeps the rest, so a draft that comes back has its texts, but the
    // files must be picked again.
    keep: ({ files: _, ...texts }) => texts,
    start: {
      module: '',
      subModule: '',
      subject: '',
      description: '',
      request: '',
      place: '',
      account: '',
      files: [],
    },
    // Spaces alone do not count as a subject or a description: "  " is trimmed to nothing and gets
    // the message. Files are not checked here, because a ticket may go without any.
    check: (values) => ({
      module: values.module ? undefined : 'Please Select Module.',
      subModule:
        hasSubModules && !values.subModule ? 'Please select a module before submitting query.' : undefined,
      subject: values.subject.trim() ? undefined : 'Please Enter Subject.',
      description: values.description.trim() ? undefined : 'Please Enter Description.',
      request: values.request ? undefined : 'Please select a service request type before submitting query.',
      place: values.place ? undefined : 'Please Select Device.',
      account: values.account ? undefined : 'Please select a account type before submitting query.',
    }),
  });
  if (form.values.module !== choice) setChoice(form.values.module);
  // Stays undefined until the ticket is added. An empty text means added without a known id, so
  // the dialog and the button compare with `undefined`.
  const [added, setAdded] = useState<string>();

  const { upload, percent } = useTicketUpload();
  const sending = useAction<Form, string[]>({
    draft: form.draft,
    // The form keeps only the id of the module, so its name is looked up in the loaded list and is
    // sent empty when it is not found there. The signal is handed on so that calling off can reach
    // the upload.
    ask: (values, _, signal) => {
      const module = modules.value?.find(({ value }) => value === values.module);
      return upload(
        'PostQueryFromHelpDesk',
        payloadOf(account, values, module?.label ?? ''),
        values.files,
        signal,
      );
    },
    // Only the exact status "success" counts here, whereas the demo form leaves this to `isDone`.
    accept: ({ status }) => status === 'success',
    ...foundNew({
      // Asked without filters, so the new ticket is not left out because of its module or place.
      rows: () => firstRows(getTickets(account, [], [])),
      idOf: ({ uniqueid }) => uniqueid,
      // Subject and place decide, since the rows of the list carry both; a `Ticket` has no
      // description to compare with.
      isSent: (one, { subject, place }: Form) =>
        saysWhatWasSent([one.userQuery, subject], [one.query_occurred_in, place]),
    }),
    changes: [ticketsAction],
    // The id of the row found in the list goes before the one in the answer, and several ids would
    // be joined with commas. The draft is marked as saved only after success.
    done: ({ insertedQueryId, found }) => {
      form.saved();
      setAdded(idsIn(found?.uniqueid ?? insertedQueryId).join(','));
    },
    words: sendWords,
  });
  // Another module also empties the sub module, which belonged to the old one. That `onChange` has
  // to stand after the spread of `form.field('module')`, because the later prop wins in JSX and
  // the plain handler would leave the old sub module in place.
  return (
    <Screen
      footer={
        <Button
          full
          label="Add"
          loading={sending.running}
          disabled={added !== undefined}
          onPress={() => form.submit(sending.run)}
        />
      }
    >
      <Choice
        label="Module"
        placeholder="Select Module"
        required
        {...optionsFrom(modules)}
        {...form.field('module')}
        onChange={(module) => form.change({ module, subModule: '' })}
      />
      {hasSubModules && (
        <Choice
          label="Sub Module"
          placeholder="Select Sub Module"
          required
          options={subModules.value ?? []}
          {...form.field('subModule')}
        />
      )}
      <TextField
        label="Subject"
        required
        placeholder="Enter query subject"
        maxLength={250}
        note="Maximum 250 character are allowed"
        {...form.field('subject')}
      />
      <TextField
        label="Description"
        required
        multiline
        placeholder="Enter query description"
        maxLength={250}
        note="Maximum 250 character are allowed"
        {...form.field('description')}
      />
      <Choice
        label="Type of Service Request"
        placeholder="Select Service Request Type"
        required
        options={requests}
        {...form.field('request')}
      />
      <RadioButton
        label="Ticket Occurred In"
        required
        note="(Select the device in which you have found the query)"
        options={places.map((value) => ({ value, label: value }))}
        {...form.field('place')}
      />
      <Choice
        label="Account Type"
        placeholder="Select Account Type"
        required
        options={['Faculty', 'Student', 'Parent'].map((value) => ({ value, label: value }))}
        {...form.field('account')}
      />
      <FilesField label="Attachment" {...ticketFiles} {...form.field('files')} />
      <ProgressDialog
        open={sending.running}
        text="Sending your ticket ..."
        percent={percent}
        callOff={sending.callOff}
      />
      <ResultDialog
        open={added !== undefined}
        title="You have successfully Added Ticket."
        text={thanks('Ticket', added)}
        onClose={() => void goToTab('TicketsNavigator')}
      />
    </Screen>
  );
}
