import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';
import type { UploadedFile } from './handlers';
import { groups, institutes, streams, years } from './institute/institutes';
import { makeNotifications } from './institute/notifications';
import { type Account, makePeople } from './institute/people';
import { byId } from './lists';
import { Sessions } from './sessions';

const dayLength = 86_400_000;

/** One living institute. Features add what they own with `part`. */
export class World {
  private ahead = 0;
  /** The address at which the portal was last reached; pictures and files are named under it. */
  address = 'http://localhost:8090/';

  readonly institutes = structuredClone(institutes);
  readonly years = structuredClone(years);
  readonly streams = structuredClone(streams);
  readonly groups = structuredClone(groups);
  readonly learners;
  readonly faculty;
  readonly parents;
  readonly notifications;
  readonly sessions = new Sessions();
  /** Uploaded and drawn files by their path. */
  readonly files = new Map<string, { type: string; bytes: Uint8Array }>();
  readonly settings = {
    /** What the application compares its own build with. */
    build: {
      appversion: '209',
      iosVersion: '196',
      learnermessage: 'Faster lists and a clearer fee card.',
      instructormessage: 'Attendance is marked with fewer taps.',
      updateds: ['Faster lists', 'Clearer fee card'] as string[],
    },
    askForRating: true,
    lockedAccounts: new Set<string>(),
    blockedForFees: new Set<string>(),
  };

  constructor(password: string, time: Date) {
    this.setTime(time);
    const people = makePeople(hashPassword(password));
    this.learners = people.learners;
    this.faculty = people.faculty;
    this.parents = people.parents;
    this.notifications = makeNotifications(this.accounts, time);
  }

  get accounts(): Account[] {
    return [...this.learners, ...this.faculty, ...this.parents];
  }

  now() {
    return new Date(Date.now() + this.ahead);
  }

  setTime(time: Date) {
    this.ahead = time.getTime() - Date.now();
  }

  /** A moment so many days from the portal's today: `inDays(-1, '10:30')` is yesterday at half past ten. */
  inDays(days: number, clock = '00:00') {
    const india = 5.5 * 3_600_000;
    const today = Math.floor((this.now().getTime() + india) / dayLength) * dayLength - india;
    const [hours = 0, minutes = 0] = clock.split(':').map(Number);
    return new Date(today + days * dayLength + hours * 3_600_000 + minutes * 60_000);
  }

  /** The account that a typed user name, e-mail address or enrolment id belongs to. */
  accountNamed(name: unknown) {
    const wanted = String(name ?? '')
      .trim()
      .toLowerCase();
    return this.accounts.find((account) =>
      [account.userName, account.email, 'textId' in account ? account.textId : '']
        .filter(Boolean)
        .some((own) => own.toLowerCase() === wanted),
    );
  }

  institute(id: unknown) {
    return byId(this.institutes, id);
  }

  currentYear(instituteId: string) {
    return this.years.find((year) => year.instituteId === instituteId && year.current);
  }

  /** The ids under which the institutes know the same year. */
  yearIds(id: unknown) {
    const label = byId(this.years, id)?.label;
    return this.years.filter((year) => year.label === label).map((year) => year.id);
  }

  url(path: string) {
    return this.address + path;
  }

  /** Address of a profile picture; the bare folder stands for none. */
  photoUrl(picture: string) {
    return this.url(`pictures/dp/${picture}`);
  }

  logoUrl(logo: string) {
    return this.url(`pictures/logo/${logo}`);
  }

  /** Keeps a file and gives the path under which it is served. */
  keepFile({ name, type, bytes }: Pick<UploadedFile, 'name' | 'type' | 'bytes'>, folder = 'files') {
    const mark = createHash('sha256').update(bytes).digest('hex').slice(0, 12);
    const path = `${folder}/${mark}-${name.replace(/[^\w.-]+/g, '-')}`;
    this.files.set(path, { type, bytes });
    return path;
  }
}

/**
 * The data that a feature owns, made when it is first asked for:
 * `const notices = part((world) => [...])`, then `notices(world)`.
 */
export function part<T>(make: (world: World) => T): (world: World) => T {
  const made = new WeakMap<World, { value: T }>();
  return (world) => {
    const known = made.get(world) ?? { value: make(world) };
    made.set(world, known);
    return known.value;
  };
}

const digest = (password: string, salt: string) => scryptSync(password, salt, 32, { N: 1024 });

export function hashPassword(password: string) {
  const salt = randomBytes(8).toString('hex');
  return `${salt}:${digest(password, salt).toString('hex')}`;
}

export function isPassword(password: unknown, hash: string) {
  const [salt = '', kept = ''] = hash.split(':');
  return timingSafeEqual(digest(String(password ?? ''), salt), Buffer.from(kept, 'hex'));
}
