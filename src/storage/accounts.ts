import { decodedName } from '@/basics';
import type { Id, Stored } from './records';
import { store, useStored } from './store';
import { filled } from './workingValues';

export type AccountKind = 'learner' | 'faculty' | 'parent';

export interface Identity {
  uid: Id;
  email: string;
  role: string;
}

export interface Tokens {
  access: string;
  sync: string;
}

export interface Account {
  kind: AccountKind;
  userId: Id;
  instituteId: Id;
  firstName: string;
  /** The id with which the user signs in. */
  signInId: string;
  /** The child for whom a parent works. */
  childId?: Id;
}

interface KindDescription {
  /** The account as far as the device knows it; nothing when its record is missing. */
  account(stored: Stored): Account | undefined;
  /** Who sends a request, as the portal wants it named. */
  identity(stored: Stored): Identity | undefined;
  tokens(stored: Stored): Tokens;
  /** Replaces the tokens of an account that is still there. */
  keepTokens(tokens: Tokens): Promise<void>;
}

export const accountKinds: Record<AccountKind, KindDescription> = {
  learner: {
    account: ({ studentData: record }) =>
      record && {
        kind: 'learner',
        userId: record.studentId,
        instituteId: record.instituteId,
        firstName: decodedName(record.firstName),
        signInId: record.studentTextId,
      },
    identity: ({ studentData: record }) =>
      record && { uid: record.studentId, email: record.email, role: record.userRole },
    tokens: ({ studentData: record }) => ({ access: record?.userToken ?? '', sync: record?.syncToken ?? '' }),
    keepTokens: ({ access, sync }) =>
      store.update('studentData', (record) => ({ ...record, userToken: access, syncToken: sync })),
  },
  faculty: {
    account: ({ facultyData: record }) =>
      record && {
        kind: 'faculty',
        userId: record.facultyUniqueId,
        instituteId: record.instituteId,
        firstName: record.firstName,
        signInId: record.Username,
      },
    identity: ({ facultyData: record }) =>
      record && { uid: record.facultyUniqueId, email: record.emailId, role: record.userRole },
    tokens: ({ facultyData: record }) => ({
      access: record?.user_token ?? '',
      sync: record?.sync_token ?? '',
    }),
    keepTokens: ({ access, sync }) =>
      store.update('facultyData', (record) => ({ ...record, user_token: access, sync_token: sync })),
  },
  parent: {
    account: ({ ParentDeatils: record }) =>
      record?.parentData && {
        kind: 'parent',
        userId: record.parentData.parentId,
        instituteId: record.parentData.iid,
        firstName: record.parentData.firstName ?? '',
        signInId: record.parentData.parentLoginID,
        childId: record.parentData.studentId,
      },
    identity: ({ ParentDeatils: record }) =>
      record?.parentData && {
        uid: record.parentData.oldParentId,
        email: record.parentData.parentMailId,
        role: 'parent',
      },
    tokens: (stored) => ({ access: stored.userToken ?? '', sync: stored.syncToken ?? '' }),
    keepTokens: ({ access, sync }) =>
      store.change(({ userToken }) =>
        userToken === undefined ? {} : { userToken: access, syncToken: sync },
      ),
  },
};

const kindNames: Record<string, AccountKind> = {
  student: 'learner',
  learner: 'learner',
  faculty: 'faculty',
  parent: 'parent',
};

/** The kind of the signed-in account; nothing when nobody is signed in or the kind isn't known. */
export const accountKind = ({ accountType }: Stored): AccountKind | undefined =>
  filled(accountType) ? kindNames[accountType.toLowerCase()] : undefined;

export function accountOf(stored: Stored): Account | undefined {
  const kind = accountKind(stored);
  return kind && accountKinds[kind].account(stored);
}

export const useAccount = (): Account | undefined => accountOf(useStored());
