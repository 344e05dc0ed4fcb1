/** Names of the tabs that every account kind's home has; the start-up knows them without the tabs' code. */
export const homeTabs = ['Home', 'Modules', 'Profile'] as const;
