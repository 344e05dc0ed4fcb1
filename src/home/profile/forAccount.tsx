import type { ComponentType } from 'react';
import { useLoad } from '@/api';
import { useSignedIn, useStored } from '@/storage';
import { faculty } from './faculty';
import { learner } from './learner';
import type { ProfileKind } from './profile';

const kinds = { learner, faculty, parent: undefined };

/** A screen that learners and staff share: drawn for the signed-in account, and gone with it. */
export function forAccount(Screen: ComponentType<{ kind: ProfileKind }>) {
  return function ProfileScreen() {
    const account = useSignedIn();
    const kind = account && kinds[account.kind];
    return kind ? <Screen kind={kind} /> : null;
  };
}

/** The user's details: those of the device until the portal has answered. */
export function useProfile(kind: ProfileKind) {
  const stored = useStored();
  const load = useLoad(kind.details(stored));
  return { ...load, stored, profile: load.value ?? kind.known(stored) };
}
