import { generateFeesPDF } from './plainStatement';
import type { FeeStatementData } from './statementData';
import { replacePlaceholdersWithValues } from './templateStatement';

const statement: FeeStatementData = {
  data: {
    9: {
      streamData: { streamName: 'Science', parentGroupName: 'Class 9' },
      assignedFeeData: [
        { type: 'Library <b>', amount: 20, amountPaid: '' },
        { typeId: 12, type: 'fee', amount: '1500.00', amountPaid: 500 },
      ],
    },
    10: { assignedFeeData: { 1: { typeId: 7, amount: 0.1, amountPaid: 0 }, 2: { typeId: 12, amount: 0.2 } } },
  },
  typeData: { 7: { title: 'Sports' }, 12: { title: 'Tuition {Year}' } },
  feesData: {
    2: {
      paymentDate: '5 Jan 2027',
      paymentMode: 'cash',
      amount: '500.00',
      referenceNumber: 45,
      receiptSeriesId: 3,
    },
    3: { referenceNumber: 46 },
  },
  studentCustomData: { firstName: 'Asha & <i>Co</i>', dob: '2006-03-05', C15: 'O+', InstituteName: 'old' },
  erpId: 'CS-1',
  FirstName: 'Asha',
};
const institute = { InstituteName: 'Sahyadri', Logo: 'https://x/logo.png' };
const series = { 3: { seriestext: 'REC' } };
const fill = (template: string, more: Partial<FeeStatementData> = {}) =>
  replacePlaceholdersWithValues(template, { ...statement, ...more }, institute, series);

/** The cells of each row. */
const rowsOf = (html: string) =>
  html
    .split('<tr')
    .slice(1)
    .map((row) => [...row.matchAll(/<t[dh][^>]*>([\s\S]*?)<\/t[dh]>/g)].map(([, cell]) => cell));

test.each([
  ['{Organisation_name}', 'Sahyadri'],
  ['{Student_first_name}', 'Asha &amp; &lt;i&gt;Co&lt;/i&gt;'],
  ['{Student_dob_mm_dd_yyyy (as on the ID card)}', '03/05/2006'],
  ['{Blood_group_C15}', 'O+'],
  ['{Misspelt} {Student_email}', ' '],
  ['a { color: red }', 'a { color: red }'],
])('%s becomes "%s"', (template, filled) => expect(fill(template)).toBe(filled));

test('a date that was approved stands in every placeholder for a date', () => {
  const studentCustomData = { approvedDate: '2027-01-31', Issue_date: 'x' };
  expect(fill('{Issue_date} {Any Date}', { studentCustomData })).toBe('31/01/2027 31/01/2027');
});

test("the institute's tables get a row for each head and payment, and their sums", () => {
  const html =
    fill(`<TABLE ID="headwise_distribution_table" style="color: red"><thead><th>Head</th></thead><tbody>
<tr><td>{sr_no}</td><td>{Headwise_Distribution_Head_name}</td><td>{Headwise_Distribution_Total_amount}</td>
<td>{Headwise_Distribution_Paid_amount}</td><td style="width: 5px">{Headwise_Distribution_Balance_amount}</td></tr>
<tr><td>{Sr_no}</td><td></td><td>{Headwise_Distribution_Total}</td><td></td><td></td></tr>
<tr><td>dropped</td></tr></tbody></TABLE>
<table id="Payment_history_table"><tbody>
<tr><td>{Payment_History_Total_Paid_Amount}</td><td>{Payment_History_Receipt_Series}</td></tr></tbody></table>`);
  expect(rowsOf(html)).toEqual([
    ['1', 'Sports', '0.1', '0', '0.1'],
    ['2', 'Tuition &#123;Year&#125;', '1500.2', '500', '1000.2'],
    ['3', 'Library &lt;b&gt;', '20', '0', '20'],
    ['', ...['Total', '1520.3', '500', '1020.3'].map((word) => `<strong>${word}</strong>`)],
    ['500.00', 'REC - 45'],
    ['0', '46'],
  ]);
  expect(html).toMatch(
    /^<TABLE ID="headwise_distribution_table" style="border-collapse: [^"]*; color: red">/,
  );
  expect(html).toContain(
    '<td style="border: 1px solid #ccc; padding: 8px; text-align: center; font-size: 14px; width: 5px">',
  );
  expect(html).toContain('<thead><th>Head</th></thead>');
});

test('without a template the statement has a plain form', () => {
  const html = generateFeesPDF(statement, institute, series, { logo: '', year: '2026-27' });
  expect(html).not.toContain('<img');
  expect(html).toContain('<header>Science | Class 9 | 2026-27</header>');
  expect(rowsOf(html)).toEqual([
    ['Type', 'Head', 'Total Amount', 'Paid Amount', 'Balance Amount'],
    ['Library &lt;b&gt;', '-', '20', '0', '20'],
    ['fee', 'Tuition &#123;Year&#125;', '1500.00', '500', '1000'],
    ['Total', '1520', '500', '1020'],
    ['Type', 'Head', 'Total Amount', 'Paid Amount', 'Balance Amount'],
    ['', 'Sports', '0.1', '0', '0.1'],
    ['', 'Tuition &#123;Year&#125;', '0.2', '0', '0.2'],
    ['Total', '0.3', '0', '0.3'],
    ['Sr. No.', 'Paid Date', 'Amount', 'Payment Mode', 'Reference Number'],
    ['1', '5 Jan 2027', '500.00', 'cash', 'REC - 45'],
    ['2', '-', '0', '-', '46'],
  ]);
});
