import { useState } from 'react';
import { makeApiCall, toLoad, useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import {
  AskedField,
  Button,
  Loaded,
  PageTitle,
  ProgressBar,
  ProgressDialog,
  Screen,
  Section,
  Text,
} from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { actionWords, isTaken, profilesAction, sendFiles, words } from '../requests';
import {
  answerOf,
  askedOf,
  componentsOf,
  idOf,
  type ProfileAnswers,
  type ProfileSection,
  problemOf,
  profileToSend,
} from './components';

const profileAction = 'tnp_GetIndividualStudentData';

const getProfile = ({ instituteId, learnerId }: Account, profileId: Id) =>
  toLoad(
    makeApiCall.learner,
    'api-app/tnp/trainingAndPlacement.php',
    profileAction,
    { student_id: learnerId, placement_profile_id: profileId, institute_id: instituteId },
    ({ data }): ProfileSection[] => Object.values(data ?? {}),
    { words },
  );

/** What employers are to know: a form that the institute has put together. */
export default function ProfileForm() {
  const {
    profileId,
    profileName = '',
    profileDescription,
    mandatoryComponents,
    percentage,
  } = useParams<'completeProfile'>();
  const account = useAccount();
  const load = useLoad(getProfile(account, profileId));
  // All answers are sent each time, so none may be older than this visit.
  const [isRead, setRead] = useState(false);
  if (!isRead && load.isFresh) setRead(true);
  const profile = isRead ? load : { ...load, value: undefined, loading: load.asking };
  const components = componentsOf(profile.value ?? []);
  const form = useKeptForm<ProfileAnswers>({
    name: `placement profile ${profileId}`,
    keep: (typed) =>
      Object.fromEntries(
        Object.entries(typed).filter(([, answer]) => !Array.isArray(answer) || typeof answer[0] === 'string'),
      ) as Partial<ProfileAnswers>,
    start: Object.fromEntries(components.map((component) => [idOf(component), answerOf(component)])),
    check: (answers) =>
      Object.fromEntries(components.map((component) => [idOf(component), problemOf(component, answers)])),
  });
  const saving = useAction({
    ask: (typed: ProfileAnswers) => {
      const { response, files } = profileToSend(profile.value ?? [], typed);
      return sendFiles(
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
            onPress={() => form.submit(saving.run, (problem) => show(toast(problem)))}
          />
        )
      }
    >
      <PageTitle text={profileName} />
      {!!profileDescription && <Text tone="quiet">{profileDescription}</Text>}
      <Text>{`${mandatoryComponents ?? 0} Mandatory fields Remaining`}</Text>
      <ProgressBar value={(Number(percentage) || 0) / 100} label="Completed" />
      <Loaded load={profile}>
        {(sections) =>
          sections.map(({ componentConfiguration, configuredComponents }, at) => (
            <Section key={at} title={componentConfiguration?.componentText ?? ''}>
              {Object.values(configuredComponents ?? {}).map((component) => (
                <AskedField
                  key={component.uniqueId}
                  asked={askedOf(component)}
                  files={{ types: ['image/*'], hint: 'A picture' }}
                  disabled={saving.running}
                  {...form.field(idOf(component))}
                />
              ))}
            </Section>
          ))
        }
      </Loaded>
      <ProgressDialog open={saving.running} text="Saving your profile ..." />
    </Screen>
  );
}
