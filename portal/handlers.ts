import type { Account, Faculty, Kind, Learner, Parent } from './institute/people';
import { sameId } from './lists';
import type { World } from './world';

// biome-ignore lint/suspicious/noExplicitAny: a request may carry anything; the handler knows what it reads.
export type Payload = Record<string, any>;
export type Reply = Record<string, unknown>;

export interface Asked<Who = Account> {
  /** What the application sent, in whichever of its forms it came. */
  payload: Payload;
  /** The plain form fields beside it. */
  fields: Record<string, string>;
  files: UploadedFile[];
  account: Who;
  /** The access token of the request, which may have expired. */
  token: string;
  world: World;
}

export interface UploadedFile {
  field: string;
  name: string;
  type: string;
  bytes: Uint8Array;
}

/** An open one answers without an account; the others know who asks by the token. */
export type Handler = ((asked: Asked) => Reply | Promise<Reply>) & { open?: true };

/** Script path, then action key. The action "" answers a script that is called without one. */
export type Handlers = Record<string, Record<string, Handler>>;

export const ok = (more: Reply = {}): Reply => ({ success: 'true', ...more });
export const refused = (message: string, more: Reply = {}): Reply => ({ success: 'false', message, ...more });
/** The request was understood, but its wish isn't granted: only `status` says so. */
export const failed = (message: string): Reply => ok({ status: 'fail', message });
export const notAllowed = () => refused('You are not allowed to do this.');

/** For anybody, signed in or not. There is no `account` to read. */
export const open = (answer: (asked: Omit<Asked, 'account'>) => Reply | Promise<Reply>): Handler =>
  Object.assign((asked: Asked) => answer(asked), { open: true as const });

interface People {
  student: Learner;
  faculty: Faculty;
  parent: Parent;
}

/** For accounts of one kind. */
export const only =
  <K extends Kind>(kind: K, answer: (asked: Asked<People[K]>) => Reply | Promise<Reply>): Handler =>
  (asked) =>
    asked.account.kind === kind ? answer(asked as Asked<People[K]>) : notAllowed();

/** The ids of an account: a parent has one at each child's institute. */
const ownIds = (account: Account) =>
  account.kind === 'parent'
    ? [account.id, ...account.children.map(({ parentId }) => parentId)]
    : [account.id];

const childIds = (account: Account) =>
  account.kind === 'parent' ? account.children.map(({ learnerId }) => learnerId) : [];

/**
 * For the person whose id the payload names under `field`, and for those added: the person's parents, the staff.
 * `own('student_id', answer, 'parents')`
 */
export const own =
  (field: string, answer: Handler, ...others: ('parents' | 'staff')[]): Handler =>
  (asked) => {
    const ids = ownIds(asked.account).concat(others.includes('parents') ? childIds(asked.account) : []);
    const staff = others.includes('staff') && asked.account.kind === 'faculty';
    return staff || ids.some((id) => sameId(id, asked.payload[field])) ? answer(asked) : notAllowed();
  };

/** For staff who hold a grant. */
export const granted = (grant: string, answer: (asked: Asked<Faculty>) => Reply | Promise<Reply>): Handler =>
  only('faculty', (asked) => (asked.account.grants.includes(grant) ? answer(asked) : notAllowed()));
