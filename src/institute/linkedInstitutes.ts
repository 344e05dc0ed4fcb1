import { makeApiCall, type Reply, toLoad, useLoad } from '@/api';
import { idsIn, listIfSent, sameId } from '@/basics';
import { type Account, type Id, store, useAccount, useStored } from '@/storage';

/** An institute whose library the user may use. */
export interface LinkedInstitute {
  iid: Id;
  institute_name: string;
  /** Names the institute in requests for its public catalogue. */
  institute_url: string;
}

export interface LinkedInstitutes {
  ids: Id[];
  institutes: LinkedInstitute[];
}

const script = 'api-app/library/libraryLinkInstitute.php';

/** A reply without the list means the own institute alone; an empty list means none. */
const linkedIds = ({ linkedIidArray }: Reply, own: Id): Id[] =>
  listIfSent(linkedIidArray) ? idsIn(linkedIidArray) : [own];

const getLinkedInstitutes = (account: Account) =>
  account.kind === 'faculty'
    ? toLoad(
        makeApiCall.faculty,
        script,
        'library_GetFacultyAssignedInstituteList',
        { facultyId: account.userId },
        (reply) => ({ ids: linkedIds(reply, account.instituteId), institutes: reply.data }),
      )
    : toLoad(
        makeApiCall.learner,
        script,
        'library_GetLinkedInstituteStatus',
        { iid: account.instituteId },
        (reply) => ({ ids: linkedIds(reply, account.instituteId), institutes: reply.linkedInstituteData }),
      );

const recordsIn = (collection: unknown): LinkedInstitute[] =>
  Object.values((collection || {}) as Record<string, LinkedInstitute>).filter((one) => one?.iid);

function storedCollection(text?: string): unknown {
  try {
    return JSON.parse(text || '{}');
  } catch {
    return {};
  }
}

/**
 * The institutes whose libraries are linked to the user's, which every request of the library names. While they can't
 * be asked for, those of the last visit count.
 */
export function useLinkedInstitutes() {
  const account = useAccount();
  const { libraryLinkedIidArray: known, libraryLinkedInstitute, facultyData, studentData } = useStored();
  const load = useLoad({
    ...getLinkedInstitutes(account),
    onReturn: false,
    done: ({ ids, institutes }) =>
      store.setAll({
        libraryLinkedIidArray: ids,
        ...(institutes && { libraryLinkedInstitute: JSON.stringify(institutes) }),
      }),
  });
  const institutes = recordsIn(load.value?.institutes ?? storedCollection(libraryLinkedInstitute));
  const own = {
    iid: account.instituteId,
    institute_name: '',
    institute_url: (facultyData ?? studentData)?.instituteUrl ?? '',
  };
  const value: LinkedInstitutes | undefined =
    load.value || load.failed
      ? {
          ids: load.value?.ids ?? (Array.isArray(known) ? known : [account.instituteId]),
          // A library that is linked to no other has its own catalogue all the same.
          institutes: institutes.length > 0 ? institutes : [own],
        }
      : undefined;
  return { ...load, value, failed: false };
}

export const instituteWith = ({ institutes }: LinkedInstitutes, id: unknown) =>
  institutes.find(({ iid }) => sameId(iid, id));
