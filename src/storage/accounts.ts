import { useState } from 'react';
import { decodedName } from '@/basics';
import type { Id, Stored } from './records';
import { store, useStored } from './store';
import { academicYear, filled, semester } from './workingValues';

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

/**
 * Who is asking, about whom and in which year: the first argument of every request. It stays as it was when the work
 * began, whatever child or year is chosen meanwhile.
 */
export interface Account {
  kind: AccountKind;
  /** The same whichever child a parent has chosen. */
  uid: Id;
  /** The id at the institute in question; parents have one for each. */
  userId: Id;
  instituteId: Id;
  firstName: string;
  /** The id with which the user signs in. */
  signInId: string;
  /** The learner that it is about: the learner, or the parent's chosen child; empty for staff. */
  learnerId: Id;
  /** The academic year; without one the portal takes the current one. */
  yearId?: Id;
  /** The stream and semester of the learner, or the stream that a member of staff has chosen. */
  streamId?: Id;
  groupId?: Id;
}

interface KindDescription {
  /** The account as far as the device knows it; nothing when its record is missing. */
  account(stored: Stored): Omit<Account, 'yearId' | 'streamId' | 'groupId'> | undefined;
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
        uid: record.studentId,
        learnerId: record.studentId,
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
        uid: record.facultyUniqueId,
        learnerId: '',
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
      record && {
        kind: 'parent',
        uid: record.parentData.oldParentId,
        userId: record.parentData.parentId,
        instituteId: record.parentData.iid,
        firstName: record.parentData.firstName,
        signInId: record.parentData.parentLoginID,
        learnerId: record.parentData.studentId,
      },
    identity: ({ ParentDeatils: record }) =>
      record && { uid: record.parentData.oldParentId, email: record.parentData.parentMailId, role: 'parent' },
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

const staffStream = ({ facultyStreamDetails }: Stored) => ({
  streamId: facultyStreamDetails?.streamId,
  groupId: undefined,
});

let latest: { stored: Stored; account?: Account } = { stored: {} };

/** The signed-in account; a record that doesn't say whose it is counts as missing. */
export function accountOf(stored: Stored): Account | undefined {
  // The same account as long as nothing is stored anew, so that a screen isn't drawn again for it.
  if (latest.stored !== stored) {
    const kind = accountKind(stored);
    const found = kind && accountKinds[kind].account(stored);
    const { streamId, groupId } = kind === 'faculty' ? staffStream(stored) : semester(stored);
    const account = found && { ...found, yearId: academicYear(stored), streamId, groupId };
    latest = { stored, account: filled(account?.userId) ? account : undefined };
  }
  return latest.account;
}

export const useSignedIn = (): Account | undefined => accountOf(useStored());

const nobody: Account = {
  kind: 'learner',
  uid: '',
  learnerId: '',
  userId: '',
  instituteId: '',
  firstName: '',
  signInId: '',
};

/** The account whose screens these are. One that still closes after a sign-out goes on showing the one that has left. */
export function useAccount(): Account {
  const account = useSignedIn();
  const [known, setKnown] = useState(account ?? nobody);
  if (account && account !== known) setKnown(account);
  return account ?? known;
}
