/*
 * Supplies the fee data of a world, what learners owe, when it is due and what they have paid,
 * with the small sums and filters over it. Lists wrapped in `part` belong to one world and are
 * changed in place when a payment is booked; the plain constants are shared. Heads say what is
 * owed for what, installments say by when, and for a learner with installments both add up to the
 * same fees. The filters near the end pick one learner's share of these lists for the books and
 * the statements.
 */
import { byId, sameId } from '#portal/lists';
import { part, type World } from '#portal/world';

// All amounts here are whole paise.

export const inPaise = (rupees: unknown) => Math.round((Number(rupees) || 0) * 100);
/**
 * For values that leave as rupees: 4,999 gives 49.99. Sums are done in paise before this.
 */
export const inRupees = (paise: number) => paise / 100;
/**
 * Marks figures in the tables below as rupees. The rounding matters: 1.15 * 100 is slightly under
 * 115 in floating point and still becomes 115.
 */
const rupees = inPaise;

/**
 * Structures of one learner, year and facility share their installments: 810 and 811 come to
 * 62,000 together, which is 22,000, 22,000 and 18,000. Hostel and other fees have no installments
 * here.
 */
export type Facility = 'academic' | 'hostel' | 'transport' | 'other';

/**
 * Booking keeps `paid` at or below `amount`; anything beyond goes to the excess.
 */
export interface FeeHead {
  id: string;
  /** The kind of head, the same for every learner. */
  typeId: string;
  /**
   * Deposits stay outside the installments: the transport ones sum to 7,000, the bus pass without
   * its deposit of 1,000.
   */
  type: 'fee' | 'deposit';
  name: string;
  amount: number;
  paid: number;
  bankId: string;
}

/**
 * Belongs to a single learner and year, so two learners on the same course have a structure each.
 */
export interface FeeStructure {
  id: string;
  learnerId: string;
  yearId: string;
  facility: Facility;
  name: string;
  groupId: string;
  seriesId: string;
  /** Whether the learner may pay a part; "" asks for all of it. */
  editable: 'yes' | 'no' | '';
  heads: FeeHead[];
}

/**
 * What is due by one date, over all structures of a facility.
 */
export interface Installment {
  learnerId: string;
  yearId: string;
  facility: Facility;
  /**
   * Unique only within a facility, and within a semester where there is one: learner 4118 has a
   * number 1 in semester 5 and in semester 6.
   */
  number: number;
  due: Date;
  amount: number;
  paid: number;
  /** What being late costs. */
  fine: number;
  finePaid: number;
  /**
   * Once this much is paid the fine counts as settled; 0 means that there is no such limit.
   */
  mostFine: number;
  /** The least that one payment may bring. */
  minimum: number;
  /** Where fees are collected head by head: the semester, and what each head brings. */
  semester?: string;
  /**
   * The shares add up to the installment in both `amount` and `paid`, so change them together.
   */
  shares?: { headId: string; amount: number; paid: number }[];
}

/**
 * Offered to everybody of a year. It has no `paid`, so it can be bought more than once.
 */
export interface OptionalFee {
  /** Of the structure; a fee is named by it and its `typeId`. */
  id: string;
  yearId: string;
  typeId: string;
  type: string;
  name: string;
  amount: number;
  facility: Facility;
}

/** What the institute lets its learners and their parents see and do. */
export const feeSwitches = part(() => ({
  display_fees_module: 'on',
  display_excess_amount_to_student: 'on',
  modify_fees_amount: 'on',
  display_neft_dd: 'on',
  display_payment_gateway: 'on',
}));

/**
 * `gatewayIds` point into gatewayAccounts, and several banks may share one gateway account.
 */
export const bankAccounts = [
  {
    id: '1',
    instituteId: '21',
    bankName: 'Bank of Maharashtra',
    accountName: 'Tuition',
    gatewayIds: ['7', '8', '9', '10', '11'],
  },
  {
    id: '2',
    instituteId: '21',
    bankName: 'State Bank of India',
    accountName: 'Examinations',
    gatewayIds: ['7', '9'],
  },
  {
    id: '3',
    instituteId: '21',
    bankName: 'Canara Bank',
    accountName: 'Hostel and Transport',
    gatewayIds: ['7', '10', '12'],
  },
  { id: '4', instituteId: '34', bankName: 'Canara Bank', accountName: 'School Fees', gatewayIds: ['13'] },
];

/** The institutes' accounts at payment gateways. */
export const gatewayAccounts = [
  { id: '7', instituteId: '21', company: 'RazorPay', name: 'Razorpay, all fees' },
  { id: '8', instituteId: '21', company: 'Easebuzz', name: 'Easebuzz, tuition' },
  { id: '9', instituteId: '21', company: 'CCAvenue', name: 'CCAvenue, tuition and examinations' },
  { id: '10', instituteId: '21', company: 'paytm', name: 'Paytm' },
  { id: '11', instituteId: '21', company: 'eazypay', name: 'ICICI Eazypay, tuition' },
  { id: '12', instituteId: '21', company: 'razorpay_collectnow', name: 'Payments at the counter' },
  { id: '13', instituteId: '34', company: 'RazorPay', name: 'Razorpay, school fees' },
];

/**
 * The order matters: a payment whose structure gives no series takes the first one of the
 * institute.
 */
export const receiptSeries = [
  { id: '3', instituteId: '21', text: 'SIT-ACD' },
  { id: '4', instituteId: '21', text: 'SIT-HST' },
  { id: '5', instituteId: '34', text: 'VSHS' },
];

/**
 * Type 4 is on no structure; bookRecord uses its name for the fine's line. Optional fees have
 * types of their own that aren't listed here, and bring their names along.
 */
const typeNames: [string, string][] = [
  ['1', 'Tuition Fee'],
  ['2', 'Laboratory Fee'],
  ['3', 'Examination Fee'],
  ['4', 'Late Fine'],
  ['5', 'Library Fee'],
  ['6', 'Room Rent'],
  ['7', 'Mess Charges'],
  ['8', 'Bus Pass'],
  ['9', 'Refundable Deposit'],
  ['10', 'Sports and Activities'],
  ['11', 'Student Insurance'],
];
export const feeTypes = new Map(typeNames);

/** Type of the head, bank account, amount and what is paid of it, in rupees. */
type Row = [typeId: string, bankId: string, amount: number, paid: number, type?: 'deposit'];

export const feeStructures = part<FeeStructure[]>(() => {
  // Head ids are the structure's id and the type padded to two digits: 813 and 8 give 81308, 831
  // and 10 give 83110. `more` comes last and so overrides the defaults, as with the series of 850.
  const structure = (
    id: string,
    learnerId: string,
    yearId: string,
    groupId: string,
    facility: Facility,
    name: string,
    rows: Row[],
    more: Partial<FeeStructure> = {},
  ): FeeStructure => ({
    id,
    learnerId,
    yearId,
    groupId,
    facility,
    name,
    seriesId: facility === 'hostel' ? '4' : '3',
    editable: 'yes',
    heads: rows.map(
      ([typeId, bankId, amount, paid, type]): FeeHead => ({
        id: `${id}${typeId.padStart(2, '0')}`,
        typeId,
        type: type ?? 'fee',
        name: feeTypes.get(typeId) ?? '',
        amount: rupees(amount),
        paid: rupees(paid),
        bankId,
      }),
    ),
    ...more,
  });
  // What is paid here has its counterpart in the earlier receipts and in the installments. Learner
  // 4117's 26,000 of tuition are receipts of 22,000 and 4,000, and the same sums stand on
  // installments 1 and 2.
  return [
    structure('810', '4117', '12', '503', 'academic', 'B.Tech Computer Engineering, third year', [
      ['1', '1', 48_000, 26_000],
      ['2', '1', 6_000, 0],
    ]),
    structure(
      '811',
      '4117',
      '12',
      '503',
      'academic',
      'Examinations',
      [
        ['3', '2', 5_000, 0],
        ['5', '2', 3_000, 0],
      ],
      { editable: '' },
    ),
    structure('812', '4117', '12', '503', 'hostel', 'Savitri Hostel, shared room', [
      ['6', '3', 12_000, 12_000],
      ['7', '3', 6_000, 3_000],
    ]),
    structure('813', '4117', '12', '503', 'transport', 'Route 7, Kothrud', [
      ['8', '3', 7_000, 5_500],
      ['9', '3', 1_000, 1_000, 'deposit'],
    ]),
    structure('814', '4117', '12', '503', 'other', 'Student activities', [
      ['10', '1', 2_500, 2_500],
      ['11', '1', 1_500, 0],
    ]),
    structure('790', '4117', '11', '502', 'academic', 'B.Tech Computer Engineering, second year', [
      ['1', '1', 76_000, 76_000],
      ['2', '1', 12_000, 12_000],
    ]),
    structure('830', '4118', '12', '503', 'academic', 'B.Tech Computer Engineering, third year', [
      ['1', '1', 70_000, 52_500.5],
      ['2', '1', 12_000, 9_000],
    ]),
    structure('831', '4118', '12', '503', 'academic', 'Student welfare', [
      ['10', '1', 8_500, 0],
      ['11', '1', 1_500, 0],
    ]),
    structure('840', '4302', '12', '601', 'academic', 'B.Tech Mechanical Engineering, first year', [
      ['1', '1', 80_000, 0],
      ['2', '1', 15_000, 0],
    ]),
    structure('850', '7045', '32', '901', 'academic', 'Class 9', [['1', '4', 48_000, 48_000]], {
      seriesId: '5',
    }),
  ];
});

export const installments = part<Installment[]>((world) => {
  // Due dates are counted in days from the world's today, so the same installments are late
  // whenever a world is made.
  const installment = (
    learnerId: string,
    facility: Facility,
    number: number,
    days: number,
    amount: number,
    paid: number,
    more: Partial<Installment> = {},
  ): Installment => ({
    learnerId,
    yearId: '12',
    facility,
    number,
    due: world.inDays(days),
    amount: rupees(amount),
    paid: rupees(paid),
    fine: 0,
    finePaid: 0,
    mostFine: 0,
    minimum: 0,
    ...more,
  });
  // `tuition` is what has been paid of the whole installment, and it fills the first head before
  // the second. 20,500 gives 17,500 and 3,000; 0.5 gives 50 paise and nothing.
  const headWise = (semester: string, number: number, days: number, tuition: number, more = {}) =>
    installment('4118', 'academic', number, days, 20_500, tuition > 17_500 ? 20_500 : tuition, {
      semester,
      shares: [
        { headId: '83001', amount: rupees(17_500), paid: rupees(Math.min(tuition, 17_500)) },
        { headId: '83002', amount: rupees(3_000), paid: rupees(Math.max(0, tuition - 17_500)) },
      ],
      ...more,
    });
  // Keep each facility's installments from the earliest to the latest, since payments fill them in
  // this order.
  return [
    installment('4117', 'academic', 1, -60, 22_000, 22_000),
    installment('4117', 'academic', 2, 12, 22_000, 4_000, { minimum: rupees(5_000) }),
    installment('4117', 'academic', 3, 100, 18_000, 0),
    installment('4117', 'transport', 1, -90, 5_500, 5_500),
    installment('4117', 'transport', 2, -10, 1_500, 0, { fine: rupees(250), mostFine: rupees(200) }),
    installment('4302', 'academic', 1, 5, 50_000, 0, { minimum: rupees(10_000) }),
    installment('4302', 'academic', 2, 120, 45_000, 0),
    headWise('5', 1, -150, 20_500),
    headWise('5', 2, -90, 20_500),
    headWise('6', 1, -45, 20_500),
    headWise('6', 2, -10, 0.5, { fine: rupees(150) }),
  ];
});

/** What learners have paid too much, by their ids. */
export const excessAmounts = part(() => new Map([['4117', rupees(1_200)]]));

const optional = (id: string, yearId: string, typeId: string, name: string, amount: number): OptionalFee => ({
  id,
  yearId,
  typeId,
  type: 'fee',
  name,
  amount: rupees(amount),
  facility: 'other',
});

/**
 * The id alone isn't unique: 870 stands for three fees, told apart by their types.
 */
export const optionalFees = part<OptionalFee[]>(() => [
  optional('870', '12', '21', 'Duplicate ID Card', 150),
  optional('870', '12', '22', 'Bonafide Certificate', 49.99),
  optional('870', '12', '23', 'Convocation Gown and Certificate Folder', 1_250),
  optional('871', '12', '24', 'Workshop: Robotics with ROS', 2_400.5),
  optional('880', '32', '25', 'School Diary', 120),
]);

/**
 * Works for heads, installments and shares alike, and never goes below 0.
 */
export const balanceOf = ({ amount, paid }: { amount: number; paid: number }) => Math.max(0, amount - paid);
/**
 * With a fine of 250 and a limit of 200, having paid 200 leaves 0 and not 50. Without a limit the
 * fine has to be paid in full.
 */
export const fineDue = ({ fine, finePaid, mostFine }: Installment) =>
  mostFine > 0 && finePaid >= mostFine ? 0 : Math.max(0, fine - finePaid);
/**
 * An installment that is paid stays overdue while its fine is open.
 */
export const isOverdue = (world: World, installment: Installment) =>
  installment.due < world.inDays(0) && balanceOf(installment) + fineDue(installment) > 0;

interface Whose {
  learnerId: string;
  yearId: string;
  facility?: Facility;
}

/**
 * Makes a test for `filter` that fits structures and installments alike. Without a facility, those
 * of all facilities pass.
 */
const isTheirs =
  ({ learnerId, yearId, facility }: Whose) =>
  (one: Required<Whose>) =>
    sameId(one.learnerId, learnerId) &&
    sameId(one.yearId, yearId) &&
    (!facility || one.facility === facility);

/**
 * The list is new but the structures in it are the world's own, so a change to their heads is a
 * change to the world.
 */
export const structuresOf = (world: World, whose: Whose) => feeStructures(world).filter(isTheirs(whose));
/** Without those that are collected head by head. */
export const installmentsOf = (world: World, whose: Whose) =>
  installments(world).filter((one) => isTheirs(whose)(one) && !one.semester);
/**
 * The counterpart of installmentsOf: an installment is in one of the two lists and never in both,
 * so a payment isn't put on it twice.
 */
export const headWiseInstallmentsOf = (world: World, whose: Whose) =>
  installments(world).filter((one) => isTheirs(whose)(one) && one.semester);

/** The gateway accounts that a bank account can be reached through, as requests name them. */
export const gatewayDetails = (bankId: string) =>
  Object.fromEntries(
    (byId(bankAccounts, bankId)?.gatewayIds ?? []).map((id) => {
      // A bank account that isn't found has no gateway ids and gives an empty object. Account 2
      // gives the entries 7 and 9.
      const account = byId(gatewayAccounts, id);
      return [id, { paymentGatewayCompany: account?.company, accountName: account?.name }];
    }),
  );
