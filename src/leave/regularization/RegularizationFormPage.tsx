/*
 * Fills in, checks and sends an attendance correction, either new or as a change to one that
 * exists. The page first loads the latest record when it was opened with one, then hands over to
 * Filling, which owns the form. In Filling, the presence of a stored record decides the labels,
 * the fields and the checks, and sending can itself turn a new request into a change. The
 * attachment of a stored record is handled by useStoredFile, apart from the typed values.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useLoad } from '@/api';
import { isSameData, mayLose, sameId, show, toast } from '@/basics';
import {
  Button,
  Choice,
  DateField,
  FilesField,
  OpenForm,
  optionsFrom,
  ProgressDialog,
  ResultDialog,
  Screen,
  TextField,
  TimeField,
} from '@/components';
import { useKeptForm } from '@/navigation';
import { useAccount } from '@/storage';
import { judgeFile } from '../attachment';
import { backToList } from '../backToList';
import { Gone } from '../Gone';
import type { Regularization } from '../records';
import { getRegularization } from '../requests';
import { periodProblem } from '../rules';
import { getTeamMembers, getTypes } from './requests';
import { problemsOf } from './rules';
import { type Filled, toldOf, useSendRegularization } from './useSendRegularization';
import { useStoredFile } from './useStoredFile';

const empty: Filled = {
  from: '',
  to: '',
  inTime: '',
  outTime: '',
  typeId: '',
  reason: '',
  memberId: '',
  files: [],
};

/** Asks to count a day with other times, for oneself or somebody of the team, or changes what was asked for. */
export default function RegularizationFormPage() {
  const { screen, regularizationDetails: given } = (useRoute().params ?? {}) as {
    screen?: 'RegularizationScreen' | 'TeamRegularization';
    regularizationDetails?: Regularization;
  };
  // Hooks must run on every render, so without a given record the request is built from blanks,
  // and the condition on the next line keeps it from being asked.
  const latest = getRegularization(useAccount(), given ?? { Uniqueid: '', date: '', addedOn: '' }, false);
  const load = useLoad({ ...latest, when: given !== undefined });
  if (!given) return <Filling ofTeam={screen === 'TeamRegularization'} />;
  // Only one's own corrections are opened for change, hence the fixed ofTeam. A load that yields
  // no record shows that it is gone.
  return (
    <OpenForm load={load}>
      {(row) =>
        row ? (
          <Filling opened={row} ofTeam={false} />
        ) : (
          <Screen>
            <Gone what="regularization" />
          </Screen>
        )
      }
    </OpenForm>
  );
}

function Filling({ opened, ofTeam }: { opened?: Regularization; ofTeam: boolean }) {
  const account = useAccount();
  const types = useLoad(getTypes(account));
  // The employees are needed only for the team's form, where one of them has to be chosen.
  const members = useLoad({ ...getTeamMembers(account), when: ofTeam });
  // Set when sending finds that one's own request exists already; from then on the form acts as a
  // change to it.
  const [earlier, setEarlier] = useState<Regularization>();
  /** The one that stands already: what is typed changes it. */
  const stored = earlier ?? opened;
  // The text of success also serves as a flag: while it is set the result dialog is open and the
  // button disabled, so the same form isn't sent twice.
  const [saved, setSaved] = useState<string>();
  // False until the types have loaded, and for a stored record in any case, since its file is not
  // part of the form.
  const needsFile = (id: unknown) =>
    !stored && types.value?.find((type) => sameId(type.id, id))?.needsFile === true;
  const form = useKeptForm<Filled>({
    // What is written for somebody of the team never comes back in one's own form.
    name: opened ? `regularization ${opened.Uniqueid}` : ofTeam ? 'regularization of team' : 'regularization',
    // Chosen files are left out of the kept draft, so a form that is taken up again has its texts
    // but needs its files picked anew.
    keep: ({ files, ...typed }) => typed,
    start: { ...empty, ...(stored && toldOf(stored)) },
    // Judges the type in the values being checked, so the rule about the file follows the type
    // chosen last.
    check: (values) =>
      problemsOf(values, {
        isChange: stored !== undefined,
        ofTeam,
        needsFile: needsFile(values.typeId),
        hasFile: values.files.length > 0,
      }),
  });
  const { values, field } = form;
  const storedFile = useStoredFile(values.from);
  const sending = useSendRegularization({
    form,
    stored,
    ofTeam,
    attachmentOf: storedFile.heldBy,
    // The form was sent as new, so its files may have changed since. Files equal to the ones sent
    // need no further step; others are passed on to the record that was found.
    onEarlier: (found, sent) => {
      // Nobody can change what was added for somebody else.
      if (ofTeam) return;
      setEarlier(found);
      if (values.files.length > 0 && !isSameData(values.files, sent.files))
        storedFile.change(found, values.files);
    },
    onSaved: setSaved,
  });
  const send = async (filled: Filled) => {
    // A stored file of null is known to be absent and needs no question. Undefined leaves it open,
    // so unless useStoredFile knows better, one is asked whether the certificate may be lost. A
    // new request also has no file here, which is why stored is checked again below.
    const isUnknown = stored?.file === undefined && !storedFile.isKnown;
    if (await mayLose(stored && isUnknown ? ['certificate'] : [], 'regularization'))
      await sending.run(filled);
  };

  // A new request covers a period and shows a problem with it while dates are being chosen; a
  // stored one is a single day, so the end date and that check fall away.
  return (
    <Screen
      footer={
        <Button
          full
          label={stored ? 'Update' : 'Submit'}
          loading={sending.running}
          disabled={saved !== undefined}
          onPress={() => form.submit(send, (problem) => show(toast(problem, 'long')))}
        />
      }
    >
      {ofTeam && <Choice label="Employee" required {...optionsFrom(members)} {...field('memberId')} />}
      <DateField
        label={stored ? 'Regularization Date' : 'From Date'}
        required
        {...field('from')}
        error={form.errors.from ?? (stored ? undefined : periodProblem(values))}
      />
      {!stored && <DateField label="To Date" required from={values.from || undefined} {...field('to')} />}
      <TimeField label="In Time" required {...field('inTime')} />
      <TimeField label="Out Time" required {...field('outTime')} />
      <Choice
        label="Regularization Type"
        required
        {...optionsFrom(types, ({ id, title }) => ({ value: id, label: title }))}
        text={stored?.typeTitle}
        {...field('typeId')}
      />
      <TextField label="Reason" required multiline {...field('reason')} />
      <FilesField
        label="Attachment"
        required={needsFile(values.typeId)}
        single
        types={['image/*', 'application/pdf']}
        hint="JPEG, PNG, BMP or PDF, up to 5 MB"
        judge={judgeFile}
        {...field('files')}
        {...(stored && {
          value: storedFile.filesOf(stored),
          // Stands after the form's own field props and so replaces them: for a stored record a
          // new choice goes straight to useStoredFile, with its own progress dialog, and doesn't
          // wait for the Update button.
          onChange: (files) => storedFile.change(stored, files),
        })}
      />
      <ProgressDialog
        open={storedFile.running}
        text="Updating regularization attachments..."
        percent={storedFile.percent}
        callOff={storedFile.callOff}
      />
      <ProgressDialog
        open={sending.running}
        text={stored ? 'Updating regularization...' : 'Applying regularization...'}
        percent={sending.percent}
        callOff={sending.callOff}
      />
      <ResultDialog
        open={saved !== undefined}
        text={saved}
        closeAfter={3000}
        onClose={() => void backToList(ofTeam ? 'TeamRegularization' : 'RegularizationScreen')}
      />
    </Screen>
  );
}
