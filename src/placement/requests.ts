import { type Accept, makeApiCall, orderedRecords, type ToLoad, toList, toLoad, toRow } from '@/api';
import { idsIn, listIn, sameId, toast } from '@/basics';
import { type Account, type Id, store } from '@/storage';
import {
  type Opening,
  type OpeningDetails,
  type Organization,
  readTexts,
  rowsIn,
  type Training,
} from './records';

export const script = 'api-app/tnp/trainingAndPlacement.php';
export const call = (action: string, payload: object) => makeApiCall.learner(script, action, payload);
const learnerCall = makeApiCall.learner;

const offline = toast('Something went wrong, please check your internet connectivity and try again.');
export const words = {
  offline,
  failed: toast('Something went wrong, please try again after some time.'),
};
/** What the portal says comes first. */
export const actionWords = {
  offline,
  failed: (message?: string) =>
    toast(message || 'Something went wrong, please try again after some time.', 'long'),
};

/** Both words mean that the wish wasn't granted. */
export const isTaken: Accept = ({ success, status }) =>
  success === 'true' && status !== 'fail' && status !== 'failed';

const learner = ({ instituteId, learnerId }: Account) => ({
  student_id: learnerId,
  institute_id: instituteId,
});

/** The home reads other counts of the same answer, so that these are kept under a name of their own. */
export const countsName = 'placement counts';

export const getCounts = (account: Account) =>
  toLoad(
    learnerCall,
    script,
    'tnp_getLearnerDashboardCounts',
    learner(account),
    ({ totalTraining, totalOpenings, interviewsCount }) => ({
      trainings: Number(totalTraining) || 0,
      openings: Number(totalOpenings) || 0,
      interviews: Number(interviewsCount) || 0,
    }),
    { name: countsName, words },
  );

export interface AssignedProfile {
  profileId: Id;
  profileName?: string;
  profileDescription?: string;
  mandatoryComponents?: Id;
  percentage?: Id;
}

export const profilesAction = 'tnp_getStudentAssignedProfileList';

export const getProfiles = (account: Account) =>
  toLoad(learnerCall, script, profilesAction, learner(account), ({ data }) =>
    String(data?.isProfileAssigned) === 'false' ? [] : rowsIn<AssignedProfile>(data),
  );

export interface Interview {
  slotId: Id;
  date?: string;
  start_time?: string;
  end_time?: string;
  openingTitle?: string;
  SlotName?: string;
  organisationName?: string;
  openingLocation?: string;
}

export const getInterviews = ({ instituteId, learnerId }: Account, from: string, to: string) =>
  toLoad(
    learnerCall,
    script,
    'tnp_getUpcomingInterviewList',
    { student_id: learnerId, iid: instituteId, fromDate: from, to_date: to },
    ({ data, sequenceIdArray }) => {
      const ids = idsIn(sequenceIdArray);
      return rowsIn<Interview>(data).filter(({ slotId }) => ids.includes(String(slotId)));
    },
    { words },
  );

export const openingsAction = 'tnpLearnerGetOpeningList';

/** How both lists can be narrowed; an empty text leaves everything in. */
const sharedFilter = { search: '', status: '', addedBy: '' };
export type SharedFilter = typeof sharedFilter;

export const noOpeningFilter = { ...sharedFilter, type: '', least: '', most: '' };

export const getOpenings = ({ instituteId, learnerId }: Account, filter: typeof noOpeningFilter) =>
  toList<Opening>(
    learnerCall,
    script,
    openingsAction,
    (page) => ({
      institute_id: instituteId,
      offset: page * 10,
      limit: 10,
      filterSearch: filter.search,
      filterType: filter.type,
      startDate: '',
      endDate: '',
      organizationId: '',
      addedByRole: filter.addedBy,
      student_id: learnerId,
      ctc_min: filter.least,
      ctc_max: filter.most,
      driveId: '',
      filterStatus: filter.status,
    }),
    {
      rows: (reply) => rowsIn<Opening>(orderedRecords(reply)),
      keyOf: ({ unique_id }) => String(unique_id),
      total: ({ totalOpenings }) => Number(totalOpenings),
      pageSize: 10,
      words,
    },
  );

/** As the list has it: only there stands who has added it, and whether one has applied. */
export const getOpeningRow = (account: Account, id: Id, title: string) => ({
  ...toRow(String(id), getOpenings(account, { ...noOpeningFilter, search: title })),
  when: title !== '',
  // The page itself says what is wrong.
  words: undefined,
});

const heldByOpening = [
  'attachment',
  'applicantsAttachmentObj',
  'approverHistory',
  'tnp_custom_form_json',
] as const;

export const openingGone = 'This opening is no longer there.';
export const trainingGone = 'Training details not found.';

export const openingAction = 'tnpLearnerGetIndividualOpeningDetails';

export const getOpening = ({ kind, instituteId, learnerId }: Account, id: Id) =>
  toLoad(
    learnerCall,
    script,
    openingAction,
    { institute_id: instituteId, student_id: learnerId, opening_id: id },
    ({ data }): OpeningDetails | null =>
      data?.openingId === undefined ? null : readTexts<OpeningDetails>(data, ...heldByOpening),
    // Staff have no record of a learner's.
    { when: kind === 'learner', words },
  );

export const deleteOpening = ({ instituteId, learnerId }: Account, id: Id) =>
  call('tnp_deleteLearnerAddedOpening', {
    institute_id: instituteId,
    opening_ids: [id],
    user_id: learnerId,
    userRole: 'learner',
  });

export const organizationsAction = 'tnp_getOrganizationList';

export const getOrganizations = ({ instituteId }: Account, search: string) =>
  toList<Organization>(
    learnerCall,
    script,
    organizationsAction,
    (page) => ({
      institute_id: instituteId,
      acad_yr: store.now().studentData?.academicYear,
      offset: page * 10,
      limit: 10,
      search,
    }),
    {
      rows: ({ organizationDetails }) => rowsIn<Organization>(organizationDetails),
      keyOf: ({ organizationId }) => String(organizationId),
      total: ({ organization_count }) => Number(organization_count),
      pageSize: 10,
      words,
    },
  );

const heldByTraining = ['Slots', 'attachmentJson', 'participantsAttachment', 'approverHistory'] as const;

export const trainingsAction = 'tnp_GetTrainingsForLearner';

/** The days as "YYYY-MM-DD". */
export const noTrainingFilter = { ...sharedFilter, from: '', to: '', category: '' };

export const getTrainings = (account: Account, filter: typeof noTrainingFilter) =>
  toList<Training>(
    learnerCall,
    script,
    trainingsAction,
    (page) => ({
      ...learner(account),
      pageIndex: page + 1,
      limitPerPage: 10,
      filterTitle: filter.search,
      fromDate: filter.from,
      ToDate: filter.to,
      category_id: filter.category,
      filterStatus: filter.status,
      filterRole: filter.addedBy,
    }),
    {
      rows: ({ data, sortedIdArray }) =>
        rowsIn<Training>(
          idsIn(sortedIdArray).map((id) => data?.Trainings?.[id]),
          ...heldByTraining,
        ),
      keyOf: ({ TrainingId }) => String(TrainingId),
      total: ({ totalTrainingCount }) => Number(totalTrainingCount),
      pageSize: 10,
      words,
    },
  );

export const trainingAction = 'tnpLearnerGetIndividualTraining';

export const getTraining = ({ instituteId, learnerId }: Account, id: Id) =>
  toLoad(
    learnerCall,
    script,
    trainingAction,
    { institute_id: instituteId, studentId: learnerId, training_id: id },
    ({ data }) => {
      const all = data?.Trainings;
      const training = listIn<Training | null>(all).find((one) => sameId(one?.TrainingId, id)) ?? all?.[id];
      return training ? { ...readTexts<Training>(training, ...heldByTraining), TrainingId: id } : null;
    },
    { words },
  );

/** Only where the learner has added it: the trainings themselves don't tell. */
export const getOwnTraining = (account: Account, id: Id, title: string): ToLoad<Training | null> => ({
  ...toRow(String(id), getTrainings(account, { ...noTrainingFilter, search: title, addedBy: 'learner' })),
  read: ({ row }) => row && { ...row, isOwn: true },
  when: title !== '',
  words: undefined,
});

export const getCategories = ({ instituteId }: Account) =>
  toLoad(
    learnerCall,
    script,
    'tnp_getTrainingCategory',
    { institute_id: instituteId },
    ({ data }) =>
      rowsIn<{ unique_id: Id; category_name: string }>(data).map(({ unique_id, category_name }) => ({
        value: String(unique_id),
        label: category_name,
      })),
    { onReturn: false },
  );

export const deleteTraining = ({ instituteId, learnerId }: Account, id: Id) =>
  call('tnp_deleteLearnerAddedTraining', {
    institute_id: instituteId,
    training_ids: [id],
    user_id: learnerId,
    userRole: 'learner',
  });
