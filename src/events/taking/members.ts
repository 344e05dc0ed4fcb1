import type { AccountKind } from '@/storage';

/** What differs between the accounts that look for events; a parent sees those of the chosen child. */
export const members = {
  learner: {
    all: { label: 'All events', screen: 'LearnerEventsListDisplay' },
    listing: 'EventListing',
    details: 'EventDetailsLearnersScreen',
    register: 'EventRegister',
    ticket: 'EventTicket',
    certificate: 'EventCertificate',
    payments: 'EventCertificateViewTab',
    pageSize: 20,
    earliest: '2000-01-01',
  },
  faculty: {
    all: { label: 'Manage events', screen: 'FacultyEventsListDisplay' },
    listing: 'FacultyEventListing',
    details: 'FacultyEventDetails',
    register: 'FacultyEventRegister',
    ticket: 'FacultyEventTicket',
    certificate: 'DisplayEventCertificate',
    payments: 'TransactionViewTab',
    pageSize: 10,
    earliest: '2010-01-01',
  },
  // Neither registers nor pays; and what is over is only a part of "All events".
  parent: {
    all: undefined,
    listing: 'ParentEventListing',
    details: 'ParentEventDetailsScreen',
    register: undefined,
    ticket: undefined,
    certificate: 'ParentEventCertificate',
    payments: undefined,
    pageSize: 20,
    earliest: undefined,
  },
} as const satisfies Record<AccountKind, object>;
