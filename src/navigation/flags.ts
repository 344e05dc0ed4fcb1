/** Told to a screen just before it is opened: which tab or item to show first. */
export interface Flags {
  leaveNotificationClick: boolean;
  leaveUid: string;
  transferTab: 'received';
  notificationClick: boolean;
  openGatepassList: boolean;
  openBiometricLogs: boolean;
  isIssueIndent: boolean;
  mentorAtiveTab: 'Dashboard' | 'Mentee' | 'Meetings';
  /** The area's tab that a module card wants in view. */
  screen: string;
}

let held: Partial<Flags> = {};

export const setFlags = (flags: Partial<Flags>) => {
  held = { ...held, ...flags };
};

/** Gives a flag to its target, once. */
export function takeFlag<Name extends keyof Flags>(name: Name): Flags[Name] | undefined {
  const { [name]: value, ...rest } = held;
  held = rest as Partial<Flags>;
  return value;
}

export const clearFlags = () => {
  held = {};
};
