import { useRef } from 'react';
import { type Load, makeApiCall, readNow, toLoad, useAction, useLoad } from '@/api';
import { confirm, listIn, sameId, show, textIn, toast } from '@/basics';
import {
  type AskedAnswers,
  AskedField,
  Button,
  EmptyState,
  Loaded,
  PageTitle,
  ProgressBar,
  ProgressDialog,
  Screen,
  Section,
  Text,
  withoutFiles,
} from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { upTo25MB } from '../fileSets';
import { actionWords, getProfiles, isTaken, profilesAction, script, words } from '../requests';
import { useUpload } from '../useUpload';
import {
  answersOf,
  askedOf,
  componentsIn,
  componentsOf,
  hiddenIn,
  idOf,
  latestOf,
  type ProfileSection,
  problemOf,
  profileToSend,
} from './components';

const profileAction = 'tnp_GetIndividualStudentData';

const getProfile = ({ instituteId, learnerId }: Account, profileId: Id) =>
  toLoad(
    makeApiCall.learner,
    script,
    profileAction,
    { student_id: learnerId, placement_profile_id: profileId, institute_id: instituteId },
    ({ data }): ProfileSection[] => listIn<ProfileSection>(data),
    { words },
  );

/** What employers are to know: a form that the institute has put together. */
export default function ProfileForm() {
  const { profileId, profileName = '' } = useParams<'completeProfile'>();
  const profile = useLoad(getProfile(useAccount(), profileId));
  if (profile.value) return <Filling profile={{ ...profile, value: profile.value }} />;
  return (
    <Screen>
      <PageTitle text={profileName} />
      <Loaded load={profile}>{() => null}</Loaded>
    </Screen>
  );
}

function Filling({ profile }: { profile: Load<ProfileSection[]> & { value: ProfileSection[] } }) {
  const opened = useParams<'completeProfile'>();
  const { profileId, profileName = '', profileDescription } = opened;
  const account = useAccount();
  const assigned = useLoad(getProfiles(account)).value?.find((one) => sameId(one.profileId, profileId));
  const { mandatoryComponents, percentage } = assigned ?? opened;
  const components = componentsOf(profile.value);
  const start = answersOf(components);
  const form = useKeptForm<AskedAnswers>({
    name: `placement profile ${profileId}`,
    keep: withoutFiles,
    // It can be saved only when all that is mandatory is there, which takes several visits.
    stays: true,
    start,
    check: (answers) =>
      Object.fromEntries(components.map((component) => [idOf(component), problemOf(component, answers)])),
  });
  const { upload, percent } = useUpload();
  const latest = useRef(components);
  const saving = useAction<AskedAnswers>({
    latest: async () => {
      latest.current = latestOf(await readNow(getProfile(account, profileId)), components);
      return form.onTop(answersOf(latest.current));
    },
    ask: (answers, _, signal) => {
      const { response, files } = profileToSend(latest.current, answers);
      return upload(
        signal,
        'tnp_UpdateLearnerPlacementProfile',
        {
          student_id: account.learnerId,
          placement_profile_id: profileId,
          institute_id: account.instituteId,
          custom_form_response_json: response,
        },
        files,
      );
    },
    accept: isTaken,
    // The whole profile each time.
    mayRepeat: true,
    changes: [profilesAction, profileAction],
    done: ({ message }) => {
      form.saved();
      show(toast(message || `${profileName} has been saved successfully.`, 'long'));
    },
    words: actionWords,
  });
  const save = async (answers: AskedAnswers) => {
    const hidden = hiddenIn(components, answers);
    const mayLose =
      hidden.length === 0 ||
      (await confirm({
        title: 'Save without these answers?',
        message: `It isn't known here whether you have answered: ${hidden.join(', ')}. If you have, saving removes it.`,
        yes: 'Save',
        no: 'Go Back',
        better: 'no',
      }));
    if (mayLose) await saving.run(answers);
  };
  return (
    <Screen
      refreshing={profile.refreshing}
      onRefresh={profile.refresh}
      footer={
        components.length > 0 && (
          <Button
            full
            label="Save"
            loading={saving.running}
            onPress={() => form.submit(save, (problem) => show(toast(problem)))}
          />
        )
      }
    >
      <PageTitle text={profileName} />
      {!!profileDescription && <Text tone="quiet">{profileDescription}</Text>}
      {components.length > 0 ? (
        <>
          <Text>{`${mandatoryComponents ?? 0} Mandatory fields Remaining`}</Text>
          <ProgressBar value={(Number(percentage) || 0) / 100} label="Completed" />
        </>
      ) : (
        <EmptyState icon="id-card" text="There is nothing to fill in yet." />
      )}
      {profile.value.map((section, at) => (
        <Section key={at} title={textIn(section.componentConfiguration?.componentText)}>
          {componentsIn(section).map((component) => (
            <AskedField
              key={idOf(component)}
              asked={askedOf(component)}
              files={{ types: ['image/*'], judge: upTo25MB, hint: 'A picture, up to 25 MB' }}
              {...form.field(idOf(component))}
            />
          ))}
        </Section>
      ))}
      <ProgressDialog
        open={saving.running}
        text="Saving your profile ..."
        percent={percent}
        callOff={saving.callOff}
      />
    </Screen>
  );
}
