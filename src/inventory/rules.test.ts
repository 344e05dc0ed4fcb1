/*
 * Pins down the inventory rules that are plain functions: quantities, approvals, issuing and
 * returning, form choices and the withdrawal message. Most tests are tables whose rows give the
 * input and the expected result, and the title is filled from the row. Nothing is rendered and no
 * request is made by the tests themselves.
 */
import { chosen } from './consumption/ConsumptionForm';
import { withdrawalText } from './indents/useWithdrawal';
import type { Indent } from './records';
import { storeState } from './records';
import { approvedText, areAll, areRaised, decisionFor, isQuantity, leftToIssue } from './rules';

// Text that is still being typed, such as "" or "0.", has to pass, so passing doesn't mean that
// there is an amount to send.
test.each([
  ['', true],
  ['0', true],
  ['0.', true],
  ['0.5', true],
  ['12.25', true],
  ['0.4', false],
  ['-1', false],
  ['1e3', false],
  ['two', false],
])('a quantity of "%s" is taken: %s', (text, taken) => expect(isQuantity(text)).toBe(taken));

// With 5 as the limit, "4.5" is held as typed, but "5.5" goes over it and "5." settles at "5.0".
// "56" leaves the earlier "5" standing, and clearing the field is allowed.
test.each([
  ['4', '4.5', '4.5'],
  ['5.', '5.5', '5.0'],
  ['5', '56', '5'],
  ['5', '', ''],
])('of 5 asked for, after "%s" typing "%s" gives "%s"', (before, typed, held) =>
  expect(approvedText(before, typed, 5)).toBe(held),
);

/**
 * Only the named approver may decide at the level, given in the record form of `all` rather than
 * as an array.
 */
const level = (approver_id: string, approvedStatus: string) => ({
  approver_id,
  approverName: `Approver ${approver_id}`,
  approvedStatus,
  all: { 0: { approver_id } },
});

// The user is the number 7 while the levels hold "7", so ids must match across types. "Rejected"
// and "declined" both come out as "rejected", and `by` joins the names in the order of the levels.
test.each<[string, Partial<Indent>, ReturnType<typeof decisionFor>]>([
  [
    'an earlier level has approved',
    { approvedByJson: { 1: level('5', 'approved'), 2: level('7', 'pending') } },
    { isClosed: false, status: 'approved', by: 'Approver 5' },
  ],
  [
    'somebody has rejected it',
    { approverStatus: 'Rejected', approvedByJson: { 1: level('5', 'Rejected'), 2: level('7', '') } },
    { isClosed: true, status: 'rejected', by: 'Approver 5' },
  ],
  [
    'it is approved as a whole',
    { approverStatus: 'approved', approvedByJson: { 1: level('5', 'approved') } },
    { isClosed: true, status: 'approved', by: 'Approver 5' },
  ],
  [
    'an earlier level has declined',
    { approvedByJson: { 1: level('5', 'declined'), 2: level('7', '') } },
    { isClosed: true, status: 'rejected', by: 'Approver 5' },
  ],
  [
    'the third level is theirs too, and the second has to decide first',
    { approvedByJson: { 1: level('7', 'approved'), 2: level('5', ''), 3: level('7', '') } },
    { isClosed: true, status: 'approved', by: 'Approver 7' },
  ],
  [
    'the third level is theirs too, and the second has decided',
    { approvedByJson: { 1: level('7', 'approved'), 2: level('5', 'approved'), 3: level('7', '') } },
    { isClosed: false, status: 'approved', by: 'Approver 7, Approver 5' },
  ],
  ['nobody is named', {}, { isClosed: false, status: undefined, by: undefined }],
])('to the second approver, when %s', (_, indent, decision) =>
  expect(decisionFor({ uniqueId: 1, ...indent }, 7)).toEqual(decision),
);

// Ten rows on the first page are enough for 12 assets, but nine are not; with 2 assets both must
// be there. Rows raised by person 6 don't count for person 5.
test.each([
  [12, 10, '5', true],
  [12, 9, '5', false],
  [2, 2, '5', true],
  [2, 2, '6', false],
  [2, 1, '5', false],
])(
  'of %i assets asked for at once, %i on the first page by person %s mean that they arrived: %s',
  (asked, shown, raised_by_user_id, arrived) => {
    const rows = Array.from({ length: asked }, (_, at) => ({ assetId: at, quantity: '1' }));
    // Takes the rows from the end: of 12 asked and 10 shown, assets 2 to 11 are on the page.
    const added = rows
      .slice(-shown)
      .map(({ assetId }) => ({ uniqueId: assetId, assetId, requestedQuantity: 1, raised_by_user_id }));
    expect(areRaised(rows, 5, added)).toBe(arrived);
  },
);

test.each([
  ['out', [], false],
  ['back', [], false],
  ['out', ['out'], true],
  ['back', ['out'], false],
  ['back', ['back'], true],
  // It has come back once, and was issued again.
  ['out', ['back', 'out'], true],
  ['back', ['back', 'out'], false],
] as const)('whether a thing is %s, when it was issued and is %j: %s', (where, times, isThere) => {
  // A disabled record is one that has come back. The ids are numbers here and text in the
  // question, so they must match across types.
  const issued = times.map((now) => ({ id: 6001, disabled: now === 'back' }));
  expect(areAll(where, ['6001'], issued)).toBe(isThere);
});

test('what may still be issued is what was approved less what was issued', () => {
  const indent = { uniqueId: 1, ApproverDetails: [{ approvedQuantity: '5' }] };
  // 5 approved less 2 issued leaves 3: the one returned isn't added back.
  expect(leftToIssue({ ...indent, issuedQuantity: 2, returnedQuantity: 1 })).toBe(3);
  // 5 less 6 would be -1, but the result stops at 0.
  expect(leftToIssue({ ...indent, issuedQuantity: 6 })).toBe(0);
  // The approvals can also arrive as JSON text, which the Indent type doesn't allow for, hence the
  // cast.
  const asJson = { ApproverDetails: '{"5":{"approvedQuantity":"4"}}' } as unknown as Partial<Indent>;
  expect(leftToIssue({ uniqueId: 1, ...asJson })).toBe(4);
  // Without an approved quantity there is no limit, rather than nothing left.
  expect(leftToIssue({ uniqueId: 1, issuedQuantity: 2 })).toBe(Number.POSITIVE_INFINITY);
  expect(leftToIssue({ uniqueId: 1, ApproverDetails: [{}] })).toBe(Number.POSITIVE_INFINITY);
});

test.each([
  [undefined, undefined, 'Pending'],
  ['Issued', undefined, 'Issued'],
  ['Issued', 'Partially Returned', 'Partially Returned'],
  ['Returned', undefined, 'Returned'],
])('issued "%s" and returned "%s" reads %s', (issuerStatus, returnStatus, word) =>
  expect(storeState({ uniqueId: 1, issuerStatus, returnStatus }).word).toBe(word),
);

// toEqual fails on any further key with a value, which is how "no more" is checked.
test('another department empties what hangs on it, and no more', () => {
  expect(chosen('stream', '51')).toEqual({ stream: '51', semester: '', subject: '', batch: '', session: '' });
});

test('what could not be withdrawn is told', () => {
  // The second number is a count, not an id: indent 2 failed, yet the text says 1. The pattern
  // expects two spaces after "of".
  expect(withdrawalText({ CanceledIndentIds: [1], notCanceledIndentIds: [2] })).toMatch(
    /of {2}1 indent. However, 1 not updated/,
  );
});
