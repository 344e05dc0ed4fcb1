/*
 * Holds the data of the stores and the rules that the handlers share for reading and changing it.
 * For a world, storeBook builds items, movements, indents and consumptions from the fixed lists of
 * stores, assets and stock. The handlers change this book in place, so they rely on getting the
 * same one again for the same world. Stock should change through move, which keeps quantities and
 * the history of movements together. Statuses and totals are not stored but worked out from an
 * indent's levels, decisions and issues each time they are needed.
 */
import { employees } from '#portal/institute/staff';
import { byId, sameId } from '#portal/lists';
import { day, readableDay } from '#portal/text';
import { part, type World } from '#portal/world';

/** A store, or a department that things are lent to. */
export interface Store {
  id: string;
  /**
   * The lists of stores for an institute are filtered by this.
   */
  instituteId: string;
  name: string;
  shortName: string;
  /** Who hands things out. */
  keeperIds: string[];
}

/** What the catalogue names once, however many of it there are. */
export interface Asset {
  id: string;
  name: string;
  category: string;
  /**
   * Decides how stock is counted: a consumable is one item with an amount, anything else is one
   * item for each piece.
   */
  type: 'consumable' | 'non-consumable';
  unit: string;
  /**
   * An id from series; together with an item's number it is how a single thing is looked up.
   */
  seriesId: string;
}

/** One numbered thing; of what is used up there is one for each store, with all that it holds. */
export interface Item {
  id: string;
  assetId: string;
  storeId: string;
  /**
   * The id without its first digit, so '6001' has the number '001'.
   */
  number: string;
  /**
   * For a lent thing 1 while it is in the store and 0 while it is out. For a consumable it is the
   * amount left, which may be a fraction such as 4.5.
   */
  quantity: number;
}

/**
 * One line in the history of an item. The quantity has no sign, so the action is what tells
 * whether stock came or went.
 */
export interface Movement {
  itemId: string;
  on: Date;
  action: string;
  storeId: string;
  toId?: string;
  quantity: number;
}

/** A thing, or an amount, that was handed out for an indent. */
export interface Issue {
  /**
   * The item's id for a lent thing, a joined id for a consumable. Returns and confirmations refer
   * to this one.
   */
  id: string;
  itemId: string;
  quantity: number;
  /**
   * Grows from 0 up to quantity; the difference is what is still out.
   */
  returned: number;
  /**
   * Set when the one who asked confirms the receipt, and independent of returned.
   */
  received: boolean;
}

interface Decision {
  approver_id: string;
  approvedStatus: 'Approved' | 'Declined';
  /**
   * Kept as text as it was sent; approvedQuantity makes a number of it.
   */
  approvedQuantity: string;
  comment: string;
}

/** How and for whom things are asked for, under the names that the requests have for it. */
export interface Wish {
  requestor_expected_date: string;
  request_note: string;
  number_of_days: string;
  number_of_hours: string;
  requester_department_id: string;
  issued_to_type: string;
}

/**
 * Has no field for its status, which statusOf derives from levels and decisions, so the two can't
 * contradict each other.
 */
export interface Indent extends Wish {
  id: string;
  raisedById: string;
  storeId: string;
  assetId: string;
  requested: number;
  raisedOn: Date;
  /**
   * False once the indent is withdrawn. This is separate from the status, which a withdrawal
   * doesn't change.
   */
  active: boolean;
  /** Who may decide at each level. */
  levels: string[][];
  /** By approver, as the last one who decided sent them. */
  decisions: Record<string, Decision>;
  issues: Issue[];
}

export interface Consumption {
  id: string;
  addedById: string;
  /**
   * Leaves 'added' once and doesn't return to it; only an 'added' entry can be changed or decided.
   */
  status: 'added' | 'approved' | 'declined';
  active: boolean;
  yearId: string;
  streamId: string;
  groupId: string;
  subjectId: string;
  batchId: string;
  users: string;
  date: string;
  storeId: string;
  /** Quantities by asset. */
  assets: Record<string, string>;
  /**
   * Empty until somebody has decided.
   */
  approverId: string;
  note: string;
}

const stores: Store[] = [
  { id: '801', instituteId: '21', name: 'Central Store', shortName: 'CS', keeperIds: ['340'] },
  {
    id: '802',
    instituteId: '21',
    name: 'Applied Chemistry and Materials Testing Laboratory',
    shortName: 'CHEM',
    keeperIds: ['340'],
  },
  { id: '803', instituteId: '21', name: 'Computer Laboratory', shortName: 'CLAB', keeperIds: ['311'] },
  ...[
    'Civil Engineering|CIVIL',
    'Electrical Workshop|EW',
    'Examination Cell|EXAM',
    'First Aid Room|FAR',
    'Hostel Office|HO',
    'Library|LIB',
    'Mechanical Workshop|MW',
    'Sports Department|SPORT',
    'Training and Placement Cell|TPO',
  ].map((text, at) => {
    // The position in the list gives the id, from '804' for Civil Engineering to '809' for Library
    // and on. Inserting a line in the middle would shift the ids after it. These have no keepers,
    // so nobody can issue from them.
    const [name = '', shortName = ''] = text.split('|');
    return { id: String(804 + at), instituteId: '21', name, shortName, keeperIds: [] };
  }),
  { id: '851', instituteId: '34', name: 'School Store', shortName: 'SCH', keeperIds: ['340'] },
];

export const series = [
  { id: '71', text: 'BKR' },
  { id: '72', text: 'IT' },
  { id: '73', text: 'CONS' },
];

/**
 * Everything used up shares series '73', so only lent things need to name theirs.
 */
const used = (id: string, name: string, category: string, unit: string): Asset => ({
  id,
  name,
  category,
  unit,
  type: 'consumable',
  seriesId: '73',
});
const lent = (id: string, name: string, category: string, seriesId: string): Asset => ({
  id,
  name,
  category,
  unit: 'NOS',
  type: 'non-consumable',
  seriesId,
});

/**
 * The last six get their ids by position, '908' for Burette up to '913' for Wire Gauze, and stock
 * refers to them by these ids.
 */
const assets: Asset[] = [
  lent('901', 'Beaker 250 ml', 'Glassware', '71'),
  used('902', 'Hydrochloric Acid', 'Chemicals', 'LITRE'),
  used('903', 'Filter Paper', 'Consumables', 'BOX'),
  lent('904', 'Digital Multimeter with Temperature Probe', 'Instruments', '72'),
  used('905', 'Whiteboard Marker', 'Stationery', 'NOS'),
  used('906', 'A4 Paper', 'Stationery', 'REAM'),
  lent('907', 'Projector', 'Electronics', '72'),
  ...['Burette', 'Pipette', 'Test Tube Stand', 'Spirit Lamp', 'Tripod', 'Wire Gauze'].map((name, at) =>
    lent(String(908 + at), name, 'Glassware', '71'),
  ),
];

/** How many of each a store begins with. */
const stock: [storeId: string, assetId: string, count: number][] = [
  ['802', '901', 14],
  ['802', '902', 4.5],
  ['802', '903', 12],
  ...['908', '909', '910', '911', '912', '913'].map((id): [string, string, number] => ['802', id, 2]),
  ['801', '905', 60],
  ['801', '906', 25],
  ['801', '907', 1],
  ['803', '904', 3],
  ['803', '905', 8],
];

const noWish: Wish = {
  requestor_expected_date: '',
  request_note: '',
  number_of_days: '',
  number_of_hours: '',
  requester_department_id: '',
  issued_to_type: 'user',
};

/**
 * Works out the initial state relative to the world's days, so the samples are always a few days
 * old.
 */
export const storeBook = part((world) => {
  const items: Item[] = [];
  const movements: Movement[] = [];
  const add = (storeId: string, assetId: string, quantity: number) => {
    // Counting from the length gives ids without gaps, so the order of stock determines which id a
    // thing gets.
    const id = String(6001 + items.length);
    items.push({ id, assetId, storeId, quantity, number: id.slice(1) });
    movements.push({
      itemId: id,
      on: world.inDays(-40, '11:00'),
      action: 'Added the stock',
      storeId,
      quantity,
    });
  };
  for (const [storeId, assetId, count] of stock) {
    // The 12 boxes of filter paper become one item with quantity 12, while the 14 beakers become
    // 14 items with quantity 1, so that each can be lent by itself.
    if (byId(assets, assetId)?.type === 'consumable') add(storeId, assetId, count);
    else for (let at = 0; at < count; at++) add(storeId, assetId, 1);
  }
  // The days are counted from today and negative for the past. The expected date lies five days
  // after the raising, so -1 gives a date four days ahead.
  const indent = (
    id: string,
    raisedById: string,
    [storeId, assetId, requested]: [string, string, number],
    days: number,
    levels: string[][],
  ): Indent => ({
    ...noWish,
    id,
    raisedById,
    storeId,
    assetId,
    requested,
    requestor_expected_date: day(world.inDays(days + 5)),
    request_note: 'For the practicals of this week',
    raisedOn: world.inDays(days, '10:20'),
    active: true,
    levels,
    decisions: {},
    issues: [],
  });
  const approved = (approver_id: string, quantity: number): Record<string, Decision> => ({
    [approver_id]: {
      approver_id,
      approvedStatus: 'Approved',
      approvedQuantity: String(quantity),
      comment: '',
    },
  });
  // The overrides are spread last, so an entry names just what differs from the usual one.
  const entry = (id: string, more: Partial<Consumption>): Consumption => ({
    id,
    addedById: '311',
    status: 'added',
    active: true,
    yearId: '12',
    streamId: '51',
    groupId: '503',
    subjectId: '7102',
    batchId: '7501',
    users: '17',
    date: day(world.inDays(-1)),
    storeId: '802',
    assets: { 903: '2' },
    approverId: '',
    note: '',
    ...more,
  });
  /** Two beakers are with a learner, who hasn't confirmed it yet. */
  const handedOut = items.slice(12, 14).map((item) => {
    // Sets the quantity directly because the movement has to carry a past day, whereas move would
    // write the present. The slice relies on the beakers being first in stock: it takes 6013 and
    // 6014, the last two of the 14, and leaves 12 available.
    item.quantity = 0;
    movements.push({
      itemId: item.id,
      on: world.inDays(-4, '12:10'),
      action: 'Issued to',
      storeId: item.storeId,
      toId: '4117',
      quantity: 1,
    });
    return { id: item.id, itemId: item.id, quantity: 1, returned: 0, received: false };
  });
  // Stores and assets are constants of the module, so they are cloned; otherwise a change in one
  // world would show in every other. The items and movements are built anew above.
  return {
    stores: structuredClone(stores),
    assets: structuredClone(assets),
    items,
    movements,
    indents: [
      indent('7001', '311', ['802', '902', 2], -1, [['312']]),
      { ...indent('7002', '311', ['802', '903', 4], -6, [['312']]), decisions: approved('312', 3) },
      indent('7003', '312', ['803', '904', 2], -2, [['311'], ['340']]),
      {
        ...indent('7004', '4117', ['802', '901', 2], -5, [['311']]),
        decisions: approved('311', 2),
        issues: handedOut,
      },
      { ...indent('7005', '312', ['803', '905', 6], -3, [['311']]), decisions: approved('311', 5) },
      indent('7006', '4118', ['802', '909', 1], -1, [['311']]),
    ] as Indent[],
    consumptions: [
      entry('7401', {}),
      entry('7402', {
        status: 'approved',
        approverId: '312',
        assets: { 902: '0.5', 903: '1' },
        date: day(world.inDays(-8)),
      }),
      entry('7403', {
        status: 'declined',
        approverId: '312',
        note: 'Please name the batch.',
        subjectId: '',
        batchId: '',
        groupId: '',
        date: day(world.inDays(-12)),
      }),
    ] as Consumption[],
  };
});

/** What a store still has of an asset. */
export const available = (world: World, storeId: unknown, assetId: unknown) =>
  storeBook(world)
    .items.filter((item) => sameId(item.storeId, storeId) && sameId(item.assetId, assetId))
    .reduce((sum, { quantity }) => sum + quantity, 0);

/**
 * Looks among staff before learners, and gives an empty string for an id that belongs to nobody.
 */
export const personNamed = (world: World, id: unknown) => {
  const person = byId([...employees(world), ...world.learners], id);
  return person ? `${person.firstName} ${person.lastName}` : '';
};

/** Moves stock, and writes down that it did. */
export function move(world: World, item: Item, change: number, movement: Pick<Movement, 'action' | 'toId'>) {
  // The sign of change is the direction: -2 on an item of 12 leaves 10 and is written down as 2.
  // An item that reaches 0 stays in the list, so its history and number can still be found.
  // Callers check the amount beforehand.
  item.quantity += change;
  storeBook(world).movements.push({
    itemId: item.id,
    on: world.now(),
    storeId: item.storeId,
    quantity: Math.abs(change),
    ...movement,
  });
}

export const statusOf = ({ levels, decisions }: Indent) => {
  const made = Object.values(decisions);
  // A single refusal settles it, even while other levels are open, so this must come before the
  // check for completeness.
  if (made.some(({ approvedStatus }) => approvedStatus === 'Declined')) return 'Rejected';
  // Each level needs a decision from one of its people. Indent 7003 has two levels and stays
  // 'Pending' after 311 approves, until 340 does too. With no levels every() is true, so the
  // indent is approved from the start.
  const isDone = levels.every((ids) => ids.some((id) => decisions[id]));
  return isDone ? 'Approved' : 'Pending';
};

/** The last approver's word counts; without anybody to approve it there is no limit. */
export const approvedQuantity = (indent: Indent) =>
  statusOf(indent) === 'Approved' && indent.levels.length > 0
    ? Number(Object.values(indent.decisions).at(-1)?.approvedQuantity)
    : undefined;

const total = (issues: Issue[], field: 'quantity' | 'returned') =>
  issues.reduce((sum, issue) => sum + issue[field], 0);
/**
 * All that was ever handed out, including what has come back. With 2 issued and 1 returned this is
 * still 2.
 */
export const issued = ({ issues }: Indent) => total(issues, 'quantity');
export const returned = ({ issues }: Indent) => total(issues, 'returned');

/** An indent as all lists have it. */
export function indentRecord(world: World, indent: Indent) {
  const { stores, assets } = storeBook(world);
  const asset = byId(assets, indent.assetId);
  // In the record, inventory_department_id is the department that receives, whereas the requests
  // that raise or change an indent use that name for the store. The store is under departmentId
  // here.
  const { requester_department_id: receiver, decisions } = indent;
  const status = statusOf(indent);
  // These two give the return status: null with nothing back, 'Partially Returned' for 1 of 2, and
  // 'Returned' for 2 of 2.
  const [out, back] = [issued(indent), returned(indent)];
  const approvers = Object.values(decisions);
  return {
    uniqueId: indent.id,
    indentNumber: `IND/${indent.id}`,
    assetName: asset?.name,
    assetId: indent.assetId,
    type: asset?.type,
    UoM: asset?.unit,
    requestedQuantity: String(indent.requested),
    approvedQuantity: approvedQuantity(indent) ?? '',
    issuedQuantity: out,
    returnedQuantity: back,
    status,
    raisedOn: readableDay(indent.raisedOn),
    raisedByUserName: personNamed(world, indent.raisedById),
    raised_by_user_id: indent.raisedById,
    departmentId: indent.storeId,
    issuerDepartment: byId(stores, indent.storeId)?.name,
    inventory_department_id: receiver,
    departmentName: byId(stores, receiver)?.name ?? '',
    approverStatus: status === 'Pending' ? '' : status.toLowerCase(),
    approvedByJson: Object.fromEntries(
      indent.levels.map((ids, at) => {
        const decided = approvers.find(({ approver_id }) => ids.includes(approver_id));
        // A level that is still open shows the first of its people, so there is a name to wait
        // for. Levels are numbered from 1 in the answer.
        const id = decided?.approver_id ?? ids[0];
        return [
          at + 1,
          {
            approver_id: id,
            approverName: personNamed(world, id),
            approvedStatus: decided
              ? { Approved: 'approved', Declined: 'rejected' }[decided.approvedStatus]
              : 'pending',
            all: Object.fromEntries(ids.map((approver_id, place) => [place, { approver_id }])),
          },
        ];
      }),
    ),
    approvedBy: approvers.length > 0 ? JSON.stringify(decisions) : '',
    ApproverDetails: approvers.toReversed(),
    issuerStatus: out > 0 ? 'Issued' : null,
    returnStatus: back > 0 ? (back < out ? 'Partially Returned' : 'Returned') : null,
    requestor_expected_date: indent.requestor_expected_date,
    request_note: indent.request_note,
    number_of_days: indent.number_of_days,
    number_of_hours: indent.number_of_hours,
    requester_department_id: receiver,
    issued_to_type: indent.issued_to_type,
  };
}
