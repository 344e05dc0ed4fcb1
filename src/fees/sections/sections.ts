export const facilities = ['academic', 'hostel', 'transport', 'other'] as const;
export type Facility = (typeof facilities)[number];
export type Payer = 'learner' | 'parent';

/** How the fees of one facility are paid: what differs between the sections. */
export interface FeeSection {
  facility: Facility;
  payer: Payer;
  title: string;
  /** In a year with installments the whole fees can be paid too. */
  wholeFeesToo: boolean;
  /** Where the excess of earlier payments can be used. */
  excessIn: { installment: boolean; wholeFees: boolean };
  headEditClearsExcess: boolean;
  /** An installment pays only heads of the type "fee". */
  installmentOfFees: boolean;
  /** What becomes of a total below the minimum. */
  belowMinimum: 'raised' | 'refused' | 'allowed';
  /** A structure may let its amounts be changed where the institute doesn't. */
  readsEditable: boolean;
}

/** The parent's tabs. */
export const facilityRoutes: Record<Facility, string> = {
  academic: 'AcademicFees',
  hostel: 'HostelFees',
  transport: 'TransportFees',
  other: 'OtherFees',
};

const learner = {
  payer: 'learner',
  wholeFeesToo: true,
  headEditClearsExcess: true,
  installmentOfFees: false,
  readsEditable: true,
} as const;

const laterLearner = {
  ...learner,
  wholeFeesToo: false,
  excessIn: { installment: true, wholeFees: true },
  headEditClearsExcess: false,
  installmentOfFees: true,
  belowMinimum: 'refused',
} as const;

const parent = {
  ...laterLearner,
  payer: 'parent',
  excessIn: { installment: false, wholeFees: false },
  belowMinimum: 'allowed',
  readsEditable: false,
} as const;

const titles: Record<Facility, string> = {
  academic: 'Academic Fees',
  hostel: 'Hostel Fees',
  transport: 'Transport Fees',
  other: 'Other Fees',
};

const differences: Record<Payer, Record<Facility, Omit<FeeSection, 'facility' | 'title'>>> = {
  learner: {
    academic: { ...learner, excessIn: { installment: true, wholeFees: false }, belowMinimum: 'raised' },
    hostel: { ...learner, excessIn: { installment: false, wholeFees: true }, belowMinimum: 'refused' },
    transport: laterLearner,
    other: laterLearner,
  },
  parent: { academic: parent, hostel: parent, transport: parent, other: parent },
};

export const feeSection = (payer: Payer, facility: Facility): FeeSection => ({
  ...differences[payer][facility],
  facility,
  title: titles[facility],
});
