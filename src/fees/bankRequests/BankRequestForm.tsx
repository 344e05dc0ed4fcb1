import { noConnection, useAction, useLoad, useUploadProgress } from '@/api';
import { isYes, show, snackbar, toRupees } from '@/basics';
import {
  Attachments,
  Button,
  Card,
  Choice,
  DateField,
  FullPage,
  ProgressDialog,
  Screen,
  Text,
  TextField,
} from '@/components';
import { useKeptForm } from '@/navigation';
import { files, type PickedFile } from '@/platform/files';
import { useAccount } from '@/storage';
import { feeLoads } from '../requests';
import type { Facility } from '../sections/sections';
import { type BankRequest, type Draft, emptyDraft, forms } from './forms';
import { feesAddPaymentRequests, findRequest, getNumberUse, getSentRequests } from './requests';

interface Props {
  facility: Facility;
  /** What is to be paid; nothing keeps the form closed. */
  request?: BankRequest;
  onClose: () => void;
  onSent: () => void;
}

/** A transfer and a cheque keep what was typed apart, and also while the form is closed. */
function useDraft(kind: BankRequest['kind'], facility: Facility) {
  const { numberMissing, dateMissing } = forms[kind];
  return useKeptForm({
    name: `${kind} for ${facility} fees`,
    // A small phone may close the application while a picture is chosen.
    keep: ({ images: _, ...typed }) => typed,
    start: emptyDraft,
    check: ({ number, date }) => ({
      number: number ? undefined : numberMissing,
      date: date ? undefined : dateMissing,
    }),
  });
}

/** Tells the accounts office of a payment made elsewhere. */
export function BankRequestForm(props: Props) {
  const { facility, request, onClose } = props;
  const drafts = { neft: useDraft('neft', facility), dd: useDraft('dd', facility) };
  return (
    <FullPage open={request !== undefined} title={request ? forms[request.kind].title : ''} onClose={onClose}>
      {request && <Fields {...props} request={request} form={drafts[request.kind]} />}
    </FullPage>
  );
}

const isPhoto = ({ name }: PickedFile) => /\.(jpe?g|png)$/i.test(name);

async function pickImages(): Promise<PickedFile[]> {
  try {
    const picked = (await files.pickImages()) ?? [];
    if (!picked.every(isPhoto)) show(snackbar('Unsupported image format', 'long'));
    return picked.filter(isPhoto);
  } catch (error) {
    show(snackbar(`Error: ${error instanceof Error ? error.message : error}`, 'long'));
    return [];
  }
}

interface FieldsProps extends Props {
  request: BankRequest;
  form: ReturnType<typeof useDraft>;
}

function Fields({ facility, request, form, onClose, onSent }: FieldsProps) {
  const account = useAccount();
  const texts = forms[request.kind];
  const { number, images } = form.values;
  const isUsed = useLoad({ ...getNumberUse(account, number), when: number !== '' }).value;

  const { percent, watch } = useUploadProgress();
  const adding = useAction({
    ask: (draft: Draft, _, signal) =>
      feesAddPaymentRequests(account, facility, request, draft, watch(draft.images, signal)),
    draft: form.draft,
    accept: ({ success, status }) => isYes(success) && status !== 'fail',
    before: () => getSentRequests(account, facility),
    arrived: (draft, before) => findRequest(account, facility, draft, before),
    changes: feeLoads,
    done: ({ message }) => {
      show(snackbar(message ?? '', 'long'));
      form.reset();
      onSent();
      onClose();
    },
    words: {
      offline: noConnection.snackbar,
      failed: (message) =>
        snackbar(
          message ?? 'Something went wrong while adding your request. Please try again later.',
          'long',
        ),
    },
  });

  return (
    <Screen footer={<Button full label="Pay" onPress={() => form.submit(adding.run)} />}>
      <Card>
        <Text kind="heading" role="heading">
          Instructions
        </Text>
        <Text>{texts.instructions}</Text>
        <Text>
          <Text kind="strong">Note : </Text>
          {texts.note}
        </Text>
      </Card>
      <Choice
        label={texts.typeLabel}
        placeholder="select transaction type"
        options={texts.types}
        {...form.field('type')}
      />
      <TextField
        label={texts.numberLabel}
        required
        placeholder={texts.numberPlaceholder}
        keyboardType="numeric"
        maxLength={22}
        {...form.field('number')}
        error={form.errors.number ?? (number && isUsed ? texts.numberUsed : undefined)}
      />
      <DateField
        label="Transaction Date"
        required
        placeholder="Select Transaction Date"
        {...form.field('date')}
      />
      <TextField label="Amount" disabled value={String(toRupees(request.due.due))} />
      {texts.hasDrawee && (
        <TextField
          label="Drawee Bank Name"
          placeholder="Enter Drawee Bank Name"
          maxLength={50}
          {...form.field('drawee')}
        />
      )}
      <Attachments
        files={images}
        addLabel="Choose Files"
        note="Allowed file format to upload are .jpg, .jpeg, .png. Maximum file size 10 MB"
        onAdd={async () => form.change({ images: [...images, ...(await pickImages())] })}
        onRemove={(gone) => form.change({ images: images.filter((image) => image !== gone) })}
      />
      <ProgressDialog open={adding.running} text="Sending..." percent={percent} callOff={adding.callOff} />
    </Screen>
  );
}
