import { findRow, reload, useAction } from '@/api';
import {
  capitalised,
  dateText,
  decodedName,
  idsIn,
  listIn,
  nameInAddress,
  personName,
  sameId,
  show,
  textIn,
  toast,
} from '@/basics';
import {
  type AskedAnswers,
  AskedField,
  Attachments,
  Button,
  Card,
  EmptyState,
  ProgressDialog,
  Row,
  Section,
  Text,
  withoutFiles,
} from '@/components';
import { go, goToTab, useKeptForm, useParams } from '@/navigation';
import { type Id, useAccount, useStored } from '@/storage';
import { setsOfOpening, upTo25MB } from '../fileSets';
import { PlacementPage } from '../PlacementPage';
import { type Opening, type OpeningDetails, type OpeningQuestion, rowsIn } from '../records';
import {
  actionWords,
  countsName,
  deleteOpening,
  getOpening,
  getOpeningRow,
  getOpenings,
  isTaken,
  noOpeningFilter,
  openingAction,
  openingGone,
  openingsAction,
} from '../requests';
import { useUpload } from '../useUpload';
import { applicationOf, askedIn, missingIn } from './questions';

export interface OpenedOpening {
  /** From a message: the id alone. */
  item: Opening | Id;
}

const changes = [openingsAction, openingAction];

/** A job or an internship. */
export default function OpeningPage() {
  const { item } = useParams<'openingDetailsApply'>();
  const account = useAccount();
  const given = typeof item === 'object' ? item : undefined;
  const id = given?.unique_id ?? (item as Id);

  if (account.kind !== 'learner')
    return (
      <EmptyState
        icon="briefcase"
        text="Openings are for learners. You find their applications in the portal."
      />
    );
  return (
    <PlacementPage<OpeningDetails, Opening>
      tab="Opening"
      given={given}
      title={(opening) => textIn(given?.title || opening?.position)}
      request={getOpening(account, id)}
      listed={(title) => getOpeningRow(account, id, title)}
      gone={openingGone}
      isOwn={(row) => row && row.added_by_role === 'learner'}
      isApplied={(_, row) => !!row?.applicantsStatus}
      facts={(opening) => <Facts opening={opening} />}
      apply={(opening, waits) => <Apply opening={opening} waits={waits} />}
      setsOf={setsOfOpening}
      adding={{
        action: 'tnp_addAttachmentForOpeningApplicants',
        payload: {
          iid: account.instituteId,
          openingId: id,
          user_id: account.learnerId,
          userRole: 'learner',
        },
        accept: isTaken,
      }}
      edit={(openingDetails) => go('EditOpening', { openingDetails })}
      remove={() => deleteOpening(account, id)}
      changes={changes}
    />
  );
}

function Facts({ opening }: { opening: OpeningDetails }) {
  const files = rowsIn<{ filePath?: string }>(opening.attachment).flatMap(({ filePath: uri }) =>
    uri ? { uri, name: nameInAddress(uri) } : [],
  );
  const [from, to] = [dateText(opening.applicantsFrom_date), dateText(opening.applicantsTo_date)];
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
        {!!from && <Row label="Applications From" value={from} />}
        {!!to && <Row label="Applications Until" value={to} />}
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

function Apply({ opening, waits }: { opening: OpeningDetails; waits: boolean }) {
  const account = useAccount();
  const { instituteId, learnerId } = account;
  const questions = listIn<OpeningQuestion>(opening.tnp_custom_form_json);
  const asked = askedIn(questions);
  const form = useKeptForm<AskedAnswers>({
    name: `application for opening ${opening.openingId}`,
    keep: withoutFiles,
    start: {},
    check: (answers) => missingIn(asked, answers),
  });
  const { upload, percent } = useUpload();
  const me = useStored().studentData;
  const applying = useAction({
    draft: form.draft,
    ask: (answers: AskedAnswers, _, signal) => {
      const common = {
        institute_id: instituteId,
        opening_id: opening.openingId,
        student_id: learnerId,
        source: 'learner',
      };
      const { answered, ids, files } = questions.length
        ? applicationOf(questions, answers, Date.now())
        : { answered: {}, ids: '', files: [] };
      return upload(
        signal,
        'tnp_ApplyForOpening',
        { ...common, custom_registration_form_json: answered, attachmentComponentIdArray: ids },
        files,
      );
    },
    /** Who is placed already isn't taken: only this list says so. */
    accept: ({ success, AlreadyPlacedStudentIdArray }) =>
      success === 'true' && !idsIn(AlreadyPlacedStudentIdArray).includes(String(learnerId)),
    arrived: async () => {
      const applied = getOpenings(account, { ...noOpeningFilter, status: 'applied' });
      return (await findRow(applied, ({ unique_id }) => sameId(unique_id, opening.openingId))) && {};
    },
    earlierText: 'Your application has arrived as you first sent it.',
    earlier: () => form.saved(),
    changes: [...changes, countsName],
    // One may have applied on another device.
    failed: () => void reload(...changes),
    done: ({ message }) => {
      form.saved();
      show(toast(message || 'You have applied.', 'long'));
    },
    opens: () => void goToTab('Opening'),
    words: actionWords,
  });
  return (
    <Section title="Your Application">
      <Card>
        <Row label="Name" value={personName(decodedName(me?.firstName), decodedName(me?.lastName))} />
        <Row label="Mobile Number" value={me?.mobileNumber} />
        <Row label="Email Id" value={me?.email} />
        <Row label="Institute" value={decodedName(me?.collegeName)} />
      </Card>
      {asked.map((one) => (
        <AskedField
          key={one.id}
          asked={one}
          files={{
            types: ['image/*', 'application/pdf'],
            judge: upTo25MB,
            hint: 'A picture or a PDF, up to 25 MB',
          }}
          {...form.field(one.id)}
        />
      ))}
      <Button
        full
        label="Apply"
        loading={waits || applying.running}
        onPress={() => form.submit(applying.run, (problem) => show(toast(problem)))}
      />
      <ProgressDialog
        open={applying.running}
        text="Sending your application ..."
        percent={percent}
        callOff={applying.callOff}
      />
    </Section>
  );
}
