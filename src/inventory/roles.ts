import { makeApiCall, toLoad, useLoad } from '@/api';
import { idsIn, sameId } from '@/basics';
import { type Account, accountKinds, type Id, store, useAccount } from '@/storage';

export const inventoryScript = 'api-app/inventory/inventory.php';

/** What the portal takes where it wants institutes. */
export type Institutes = Record<string, Id> | Id[];

interface Role {
  role?: string;
  linkedInstitute?: Id | Id[];
  linkedInstituteObj?: Record<string, { iid?: Id; institute_name?: string }>;
}

const keeperRoles = ['Central Store In-Charge', 'Mini Store In-Charge'];

/** The institutes of all these roles, each once. */
const institutesOf = (roles: Role[]): Id[] => {
  const ids = roles.flatMap(({ linkedInstitute }) => idsIn(linkedInstitute));
  return ids.filter((id, at) => ids.findIndex((other) => sameId(other, id)) === at);
};

/** As the user's record has them. */
export const requesterOf = ({ kind, yearId = '' }: Account) => {
  const { studentData, facultyData } = store.now();
  return {
    role: accountKinds[kind].identity(store.now())?.role ?? '',
    yearId: studentData?.academicYear || facultyData?.acaYearId || yearId,
  };
};

const getRoles = (account: Account) =>
  toLoad(
    makeApiCall[account.kind],
    inventoryScript,
    'inventory_getUserAssignedRole',
    {
      institute_id: account.instituteId,
      facultyId: account.userId,
      userRole: account.kind === 'faculty' ? 'employee' : requesterOf(account).role,
    },
    ({ data }) => {
      if (!data) return undefined;
      const all = Object.values<Role | null>(data).flatMap((role) => role ?? []);
      const keeper = all.filter(({ role = '' }) => keeperRoles.includes(role));
      const named = keeper.flatMap(({ linkedInstituteObj }) => Object.values(linkedInstituteObj ?? {}));
      const ids = institutesOf(keeper);
      return {
        isKeeper: keeper.length > 0,
        /** As an employee or a learner. */
        own: institutesOf(all.filter(({ role = '' }) => ['Employee', 'Student'].includes(role))),
        stores: ids,
        choices: [...new Map(named.map((one) => [String(one.iid), one])).values()].flatMap(
          ({ iid, institute_name }) =>
            iid === undefined ? [] : [{ value: iid, label: institute_name || String(iid) }],
        ),
      };
    },
    { onReturn: false },
  );

const record = (ids: Id[]): Institutes => Object.fromEntries(ids.entries());

/**
 * What the user is to the stores, and at which institutes. While that can't be found out, one asks for oneself at one's
 * own institute. The first page of the stores asks `anew`; those above it take what it knows.
 */
export function useInventoryRoles({ anew = false } = {}) {
  const account = useAccount();
  const { instituteId, kind } = account;
  const { value, loading } = useLoad({ ...getRoles(account), asKnown: !anew });
  const alone = kind === 'learner' ? [instituteId] : record([instituteId]);
  return {
    /** Nothing is asked for before the roles are known, or can't be. */
    isReady: !loading,
    isKeeper: value?.isKeeper ?? false,
    own: value ? record(value.own) : alone,
    stores: value ? record(value.stores) : alone,
    /** The institutes of the keeper's stores, by name. */
    choices: value?.choices ?? [],
  };
}
