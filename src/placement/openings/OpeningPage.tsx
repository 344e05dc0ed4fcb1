import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { findRow, readNow, useAction, useLoad } from '@/api';
import { capitalised, confirm, show, toast } from '@/basics';
import {
  type AskedAnswers,
  AskedField,
  Attachments,
  Button,
  Card,
  EmptyState,
  Loaded,
  PageTitle,
  ProgressDialog,
  Row,
  Screen,
  Section,
  Text,
} from '@/components';
import { go, goToTab, useForm } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { storedSets, upTo25MB } from '../fileSets';
import { History } from '../History';
import { OwnFiles } from '../OwnFiles';
import type { Opening, OpeningDetails } from '../records';
import {
  actionWords,
  countsName,
  deleteOpening,
  getOpening,
  getOpenings,
  isTaken,
  noOpeningFilter,
  openingAction,
  openingsAction,
  sendFiles,
} from '../requests';
import { applicationOf, askedIn, missingIn } from './questions';

export interface OpenedOpening {
  /** From a message: the id alone. */
  item: Opening | Id;
}

const setsOf = (opening?: OpeningDetails) =>
  storedSets(opening?.applicantsAttachmentObj, opening?.applicantsServerPath);

const isRecord = (item: OpenedOpening['item']): item is Opening => typeof item === 'object';
const nameOf = (uri: string) => uri.split('/').at(-1) ?? uri;

/** One opening: before applying for it and after. */
export default function OpeningPage() {
  const { name, params } = useRoute();
  const { item } = params as OpenedOpening;
  const account = useAccount();
  const id = isRecord(item) ? item.unique_id : item;
  const isOwn = isRecord(item) && item.added_by_role === 'learner';
  const opening = useLoad(getOpening(account, id));
  const [applied, setApplied] = useState(false);
  const mayApply = name === 'openingDetailsApply' && !isOwn && !applied;

  const deleting = useAction({
    ask: () => deleteOpening(account, id),
    accept: isTaken,
    arrived: async () => ((await readNow(getOpening(account, id))) ? undefined : {}),
    changes: [openingsAction, countsName],
    done: () => show(toast('The opening is deleted.')),
    opens: () => void goToTab('Opening'),
    words: actionWords,
  });
  const remove = async () => {
    const sure = await confirm({
      title: 'Delete this opening?',
      message: isRecord(item) ? (item.title ?? '') : '',
      yes: 'Delete',
      no: 'Cancel',
    });
    if (sure) void deleting.run();
  };

  if (account.kind !== 'learner')
    return (
      <EmptyState
        icon="briefcase"
        text="Openings are for learners. You find their applications in the portal."
      />
    );
  return (
    <Screen refreshing={opening.refreshing} onRefresh={opening.refresh}>
      <PageTitle text={(isRecord(item) && item.title) || opening.value?.position || ''} />
      <Loaded load={opening} count={1}>
        {(details) =>
          details ? (
            <>
              <Facts opening={details} />
              {mayApply && (
                <Apply
                  opening={details}
                  title={isRecord(item) ? item.title : undefined}
                  onApplied={() => setApplied(true)}
                />
              )}
              {!mayApply && (
                <OwnFiles
                  stored={setsOf(details)}
                  readStored={async () => setsOf(await readNow(getOpening(account, id)))}
                  action="tnp_addAttachmentForOpeningApplicants"
                  payload={{
                    iid: account.instituteId,
                    openingId: id,
                    user_id: account.learnerId,
                    userRole: 'learner',
                  }}
                  accept={isTaken}
                  changes={openingAction}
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
                    onPress={() => void go('EditOpening', { openingDetails: details })}
                  />
                  <Button full kind="plain" label="Delete" onPress={() => void remove()} />
                </>
              )}
            </>
          ) : (
            <EmptyState icon="briefcase" text="This opening is no longer there." />
          )
        }
      </Loaded>
      <ProgressDialog open={deleting.running} text="Please wait..." />
    </Screen>
  );
}

function Facts({ opening }: { opening: OpeningDetails }) {
  const files = Object.values(opening.attachment ?? {}).flatMap(({ filePath: uri = '' }) =>
    uri ? [{ uri, name: nameOf(uri) }] : [],
  );
  const texts = [
    ['Eligibility', opening.eligibility],
    ['Responsibilities', opening.responsibilities],
  ] as const;
  return (
    <>
      <Card>
        <Row label="Organisation" value={opening.organisationName} />
        <Row label="Type" value={capitalised(opening.type)} />
        <Row label="Position" value={opening.position} />
        {!!opening.offeredCtc && <Row label="CTC" value={`${opening.offeredCtc} LPA`} />}
        <Row label="Location" value={opening.jobLocation} />
        {!!opening.interviewAddress && <Row label="Interview Address" value={opening.interviewAddress} />}
        <Row
          label="Applications"
          value={[opening.applicantsFrom_date, opening.applicantsTo_date].filter(Boolean).join(' - ')}
        />
      </Card>
      {texts.map(
        ([title, text]) =>
          !!text && (
            <Section key={title} title={title}>
              <Card>
                <Text>{text}</Text>
              </Card>
            </Section>
          ),
      )}
      {files.length > 0 && (
        <Section title="Attachments">
          <Attachments files={files} />
        </Section>
      )}
    </>
  );
}

interface ApplyProps {
  opening: OpeningDetails;
  title?: string;
  onApplied: () => void;
}

function Apply({ opening, title = '', onApplied }: ApplyProps) {
  const account = useAccount();
  const { instituteId, learnerId } = account;
  const questions = opening.tnp_custom_form_json ?? undefined;
  const asked = askedIn(questions ?? []);
  const form = useForm<AskedAnswers>({ start: {}, check: (answers) => missingIn(asked, answers) });
  const [percent, setPercent] = useState<number>();
  const applying = useAction({
    ask: (answers: AskedAnswers) => {
      const common = {
        institute_id: instituteId,
        opening_id: opening.openingId,
        student_id: learnerId,
        source: 'learner',
      };
      if (!questions)
        return sendFiles(
          'tnp_ApplyForOpening',
          { ...common, custom_registration_form_json: {}, attachmentComponentIdArray: '' },
          [],
        );
      const { answered, ids, files } = applicationOf(questions, answers, Date.now());
      return sendFiles(
        'tnp_ApplyForOpening',
        { ...common, custom_registration_form_json: answered, attachmentComponentIdArray: ids },
        files,
        setPercent,
      );
    },
    /** Who is placed already isn't taken: only this list says so. */
    accept: ({ success, AlreadyPlacedStudentIdArray }) =>
      success === 'true' &&
      !Object.values<Id>(AlreadyPlacedStudentIdArray || {})
        .map(String)
        .includes(String(learnerId)),
    arrived: async () => {
      const applied = getOpenings(account, { ...noOpeningFilter, search: title, status: 'applied' });
      const found = await findRow(applied, (row) => applied.keyOf(row) === String(opening.openingId));
      return found && {};
    },
    changes: [openingsAction, openingAction, countsName],
    done: ({ message }) => {
      form.saved();
      onApplied();
      show(toast(message || 'You have applied.', 'long'));
    },
    opens: () => void goToTab('Opening'),
    words: actionWords,
  });
  return (
    <Section title={asked.length > 0 ? 'Your Application' : 'Application'}>
      {asked.map((one) => (
        <AskedField
          key={one.id}
          asked={one}
          files={{
            types: ['image/*', 'application/pdf'],
            judge: upTo25MB,
            hint: 'A picture or a PDF, up to 25 MB',
          }}
          disabled={applying.running}
          {...form.field(one.id)}
        />
      ))}
      <Button
        full
        label="Apply"
        loading={applying.running}
        onPress={() => form.submit(applying.run, (problem) => show(toast(problem)))}
      />
      <ProgressDialog open={applying.running} text="Sending your application ..." percent={percent} />
    </Section>
  );
}
