/*
 * Sets up a world's library: generated titles with six copies each, e-resources whose files go
 * into the world's store, some loans and one finished stock verification. Series, locations and
 * loans are tied to titles and copies by id alone, so an id changed in one place must change in
 * the others. The stock verification handlers change these arrays in place through
 * `library(world)`, which relies on `part` giving the same object for the same world.
 */
import { paper } from '#portal/paper';
import { part, type World } from '#portal/world';

/** A room that people enter and leave by its code. */
export interface Section {
  id: string;
  instituteId: string;
  title: string;
  latitude: number;
  longitude: number;
}

export interface Copy {
  id: string;
  accession: string;
}

export interface Title {
  id: string;
  instituteId: string;
  title: string;
  author: string;
  publisher: string;
  streamId: string;
  /** "Book", "Periodical" ... */
  type: string;
  seriesId: string;
  locationId: string;
  language: string;
  pages: number;
  year: number;
  isbn: string;
  copies: Copy[];
}

export interface EResource {
  id: string;
  instituteId: string;
  title: string;
  author: string;
  type: 'PDF' | 'Doc' | 'Audio' | 'Video' | 'URL';
  file: string;
  url: string;
  categories: string[];
  units: number;
  viewers: string[];
}

/**
 * A copy is out while a loan of it has the status `issued`; `loanOf` goes by that and not by
 * `returned`.
 */
export interface Loan {
  id: string;
  userId: string;
  copyId: string;
  status: 'issued' | 'returned';
  issued: Date;
  due: Date;
  returned?: Date;
  renewed?: Date;
  /** In rupees. */
  fine: number;
  collected: number;
}

export interface Visit {
  userId: string;
  sectionId: string;
  in: Date;
  out?: Date;
}

/**
 * Both flags false means pending, and `completed` outranks `inProcess`, which may stay true beside
 * it. A scan without `copyId` is a code that matched no copy when it was read.
 */
export interface Verification {
  id: string;
  instituteId: string;
  name: string;
  startedBy: string;
  started: Date;
  lastVerifiedBy: string;
  inProcess: boolean;
  completed: boolean;
  /** Newest last; each copy once. */
  scans: { copyId?: string; code: string; by: string; at: Date; status: string }[];
}

export const sections: Section[] = [
  { id: '14', instituteId: '21', title: 'Reading Hall', latitude: 18.5204, longitude: 73.8567 },
  { id: '15', instituteId: '21', title: 'Reference Section', latitude: 18.5204, longitude: 73.8567 },
];

/** Names an institute in requests for its public catalogue, as in the records of those who have signed in. */
export const instituteUrls: Record<string, string> = { '21': 'sit', '34': 'vshs' };

export const series = [
  { id: '3', instituteId: '21', seriestext: 'SIT/BK' },
  { id: '4', instituteId: '21', seriestext: 'SIT/PR' },
  { id: '7', instituteId: '34', seriestext: 'VS/BK' },
];

/**
 * A title of institute 21 has the key of a sublocation as its `locationId`, such as 51 for Shelf
 * A. One of institute 34 has the location's own id, 8.
 */
export const locations = [
  {
    id: '5',
    instituteId: '21',
    name: 'Ground Floor',
    sublocation: { '51': { name: 'Shelf A' }, '52': { name: 'Shelf B' } },
  },
  { id: '6', instituteId: '21', name: 'First Floor', sublocation: { '61': { name: 'Journals' } } },
  { id: '8', instituteId: '34', name: 'School Library', sublocation: {} },
];

export const rules =
  '<p>Books are lent for <b>14 days</b> and may be renewed once.</p><ul><li>A late book costs ₹ 2 a day.</li><li>Reference books stay in the library.</li></ul>';

/**
 * The third value is a stream id; the same numbers in `locations` are shelves and unrelated.
 */
const subjects = [
  ['Operating Systems', 'A. Deshpande', '51'],
  ['Computer Networks', 'R. Iyer', '51'],
  ['Database Systems', 'N. Kapoor', '51'],
  ['Strength of Materials', 'S. Patil', '61'],
  ['Thermodynamics', 'M. D’Souza', '61'],
  ['Engineering Mathematics', 'V. Rane', '51'],
] as const;
const parts = [
  'An Introduction',
  'Theory and Practice',
  'Solved Problems',
  'A Laboratory Manual',
  'Advanced Topics',
  'Notes for Examinations',
  'Questions and Answers',
];

/**
 * Crosses 6 subjects with 7 parts into 42 titles, subject by subject. Institute 21 gets all of
 * them, with ids 9100 to 9141; another gets the first 12, from 9700 up.
 */
function titlesOf(instituteId: string): Title[] {
  const own = instituteId === '21';
  const all = subjects.flatMap(([subject, author, streamId]) =>
    parts.map((kind) => ({ title: `${subject}: ${kind}`, author, streamId })),
  );
  return all.slice(0, own ? all.length : 12).map(({ title, author, streamId }, at) => {
    // True at positions 13, 27 and 41 of institute 21; series, location and type change together.
    const periodical = own && at % 14 === 13;
    const id = String((own ? 9100 : 9700) + at);
    // A copy's id is the title's id and its place from 1 to 6, so title 9100 has 91001 to 91006.
    // Accessions run on through the institute: the first copy at position 2 gets 10000 + 12 + 1 =
    // 10013. The V keeps the two institutes' accessions apart, as both count from 10001.
    return {
      id,
      instituteId,
      title: periodical ? `${title} (Quarterly)` : title,
      author,
      publisher: at % 3 ? 'Sahyadri Press' : 'Sahyadri Press,Deccan Books',
      streamId: own ? streamId : '91',
      type: periodical ? 'Periodical' : 'Book',
      seriesId: own ? (periodical ? '4' : '3') : '7',
      locationId: own ? (periodical ? '61' : at % 2 ? '51' : '52') : '8',
      language: 'English',
      pages: 180 + at * 7,
      year: 2010 + (at % 16),
      isbn: `97881000${1000 + at}`,
      copies: Array.from({ length: 6 }, (_, place) => ({
        id: `${id}${place + 1}`,
        accession: `${own ? '' : 'V'}${String(10_000 + at * 6 + place + 1)}`,
      })),
    };
  });
}

function eResourcesOf(world: World): EResource[] {
  const keep = (name: string, type: string, bytes: Uint8Array) =>
    world.keepFile({ name, type, bytes }, 'library');
  // Goes round the 6 subjects: position 6 is back at Operating Systems, as Lecture floor(6 / 6) +
  // 1 = 2.
  const pdfs = Array.from({ length: 23 }, (_, at): EResource => {
    const [subject = '', author = ''] = subjects[at % subjects.length] ?? [];
    const title = `${subject}, Lecture ${Math.floor(at / subjects.length) + 1}`;
    return {
      id: String(3301 + at),
      instituteId: at % 5 === 4 ? '34' : '21',
      title,
      author,
      type: 'PDF',
      file: keep(`lecture-${at + 1}.pdf`, 'application/pdf', paper(title)),
      url: '',
      categories: at % 2 ? ['Lectures', ''] : ['Lectures', 'Semester 5'],
      units: at % 3,
      viewers: [],
    };
  });
  // `more` is spread last, so it overrides the empty defaults.
  const other = (
    id: string,
    type: EResource['type'],
    title: string,
    more: Partial<EResource>,
  ): EResource => ({
    id,
    instituteId: '21',
    title,
    author: 'Sahyadri Institute',
    type,
    file: '',
    url: '',
    categories: [],
    units: 0,
    viewers: [],
    ...more,
  });
  return [
    ...pdfs,
    other('3401', 'URL', 'Open Courses of the University', { url: world.url('terms.html') }),
    other('3402', 'Doc', 'Format of the Project Report', {
      file: keep(
        'project-report.docx',
        'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
        new TextEncoder().encode('report'),
      ),
    }),
  ];
}

export const library = part((world) => {
  // Institute 21 must come first, as the loans pick copies by position: 42 * 6 + 2 skips its 252
  // copies and lands on the third copy of title 9700.
  const titles = [...titlesOf('21'), ...titlesOf('34')];
  const copies = titles.flatMap((title) => title.copies.map((copy) => ({ ...copy, title })));
  // `place` is a position in `copies`; one past the end gives an empty `copyId`. The defaults make
  // a running loan of 14 days, 10 of them gone.
  const loan = (id: number, userId: string, place: number, more: Partial<Loan> = {}): Loan => ({
    id: String(id),
    userId,
    copyId: copies[place]?.id ?? '',
    status: 'issued',
    issued: world.inDays(-10),
    due: world.inDays(4),
    fine: 0,
    collected: 0,
    ...more,
  });
  return {
    titles,
    copies,
    eResources: eResourcesOf(world),
    visits: [] as Visit[],
    verifications: [
      {
        id: '71',
        instituteId: '21',
        name: 'Annual count 2025',
        startedBy: '340',
        started: world.inDays(-380, '10:30'),
        lastVerifiedBy: '340',
        inProcess: true,
        completed: true,
        scans: [],
      },
    ] as Verification[],
    loans: [
      loan(601, '4117', 0, { issued: world.inDays(-40), due: world.inDays(-26), fine: 50, collected: 20 }),
      loan(602, '4117', 6, { renewed: world.inDays(-2) }),
      loan(603, '4117', 12, {
        status: 'returned',
        issued: world.inDays(-90),
        due: world.inDays(-76),
        returned: world.inDays(-70),
        fine: 12,
        collected: 12,
      }),
      // Of the other institute.
      loan(604, '4117', 42 * 6 + 2),
      // A periodical.
      loan(605, '4117', 13 * 6),
      ...Array.from({ length: 9 }, (_, at) =>
        loan(610 + at, '4117', 18 + at * 6, {
          status: 'returned',
          issued: world.inDays(-200 - at),
          due: world.inDays(-186 - at),
          returned: world.inDays(-190 - at),
        }),
      ),
      loan(650, '311', 3),
      loan(651, '311', 9, { issued: world.inDays(-30), due: world.inDays(-16), fine: 28, collected: 0 }),
    ],
  };
});

/**
 * The copy found carries its whole title, so the book's name is `copy.title.title`.
 */
export const copyWith = (world: World, id: string) => library(world).copies.find((copy) => copy.id === id);
/**
 * Returned loans stay in the same list, so without the status check a copy once lent would look
 * lent for good.
 */
export const loanOf = (world: World, copyId: string) =>
  library(world).loans.find((loan) => loan.copyId === copyId && loan.status === 'issued');
