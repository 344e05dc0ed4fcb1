import type { AccountKind } from '@/storage';

/** What differs between those who use the library; parents have none. */
const members = {
  learner: {
    entry: 'LibraryEntryScreen',
    resource: 'StudentResourceViewScreen',
    issuedList: 'StudentIssuedBookList',
    rules: 'StudentLibraryRulesScreen',
  },
  faculty: {
    entry: 'FacultyLibraryEntryScreen',
    resource: 'FacultyResourceViewScreen',
    issuedList: 'FacultyIssuedBookList',
    rules: 'FacultyLibraryRulesScreen',
  },
} as const satisfies Partial<Record<AccountKind, object>>;

export const memberOf = (kind: AccountKind) => members[kind === 'faculty' ? 'faculty' : 'learner'];
