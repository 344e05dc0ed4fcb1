import {
  documentText,
  fillPlaceholders,
  formatDate,
  Markup,
  placeholderFields,
  textIn,
  toPaise,
  toRupees,
} from '@/basics';
import {
  type FeePayment,
  type FeeStatementData,
  feeTable,
  type Institute,
  type ReceiptSeries,
  referenceText,
} from './statementData';

const fields: Record<string, string> = {
  ...placeholderFields,
  Organisation_name: 'InstituteName',
  Year: 'yearText',
  Admission_batch: 'batchName',
  Department: 'department',
  Student_dob: 'dob',
  Student_roll_number: 'rollNumber',
  Program: 'program',
  Student_type: 'studentType',
};

const birthDates: Record<string, string> = {
  Student_dob_dd_mm_yyyy: 'DD/MM/YYYY',
  Student_dob_mm_dd_yyyy: 'MM/DD/YYYY',
  Student_dob_yyyy_mm_dd: 'YYYY/MM/DD',
  Student_dob_yyyy_dd_mm: 'YYYY/DD/MM',
};

/** A placeholder may end in the code of a field of the institute's own: "Blood_group_C15" gives "C15". */
const extractCode = (text: string) => /_([a-z]\d+)$/i.exec(text)?.[1];

/** The value of a placeholder outside the tables; a note after its name, "Name (as printed)", doesn't count. */
function valueFor(text: string, record: Record<string, unknown>): unknown {
  const [name = ''] = text.split(/\s/);
  const code = extractCode(text);
  const birthDate = birthDates[name];
  if (name === 'Organisation_logo' && record.Logo)
    return new Markup(
      `<img src="${documentText(record.Logo)}" style="max-height: 80px; width: auto; object-fit: contain;">`,
    );
  if (/date/i.test(text) && record.approvedDate) return formatDate(String(record.approvedDate), 'DD/MM/YYYY');
  if (code) return record[code];
  if (birthDate && record.dob) return formatDate(String(record.dob), birthDate);
  return record[fields[name] ?? name];
}

const tableStyle =
  "border-collapse: collapse; width: 100%; border: 1px solid #ccc; font-family: 'Poppins', sans-serif;";
const cellStyle = 'border: 1px solid #ccc; padding: 8px; text-align: center; font-size: 14px;';

/** Puts a style before what the tags of an element have of their own. */
const styled = (html: string, tag: string, style: string) =>
  html.replace(new RegExp(`<${tag}(?=[\\s>])[^>]*>`, 'gi'), (written) => {
    const own = /(\sstyle=")/i;
    return own.test(written)
      ? written.replace(own, (start) => `${start}${style} `)
      : written.replace(/>$/, ` style="${style}">`);
  });

/** Writes the body of a table anew, from the rows that the template gives. */
function fillTable(html: string, id: string, cells: string[], rowsOf: (rows: string[]) => string) {
  const table = new RegExp(
    `(<table(?=\\s)[^>]*\\sid="${id}"[^>]*>)([\\s\\S]*?<tbody>)([\\s\\S]*?)</tbody>([\\s\\S]*?</table>)`,
    'i',
  );
  return html.replace(table, (_, opening: string, head: string, body: string, tail: string) => {
    const content = `${head}${rowsOf(body.match(/<tr(?=[\s>])[\s\S]*?<\/tr>/gi) ?? [])}</tbody>`;
    return (
      styled(opening, 'table', tableStyle) +
      cells.reduce((styledSoFar, tag) => styled(styledSoFar, tag, cellStyle), content) +
      tail
    );
  });
}

/** Fills a row's own placeholders, whatever their letter case; the others wait for the whole document. */
function fillRow(row: string, values: Record<string, unknown>) {
  const known = new Map(Object.entries(values).map(([name, value]) => [name.toLowerCase(), value]));
  return fillPlaceholders(row, (name) => known.get(name.toLowerCase()));
}

/** One row for each fee head, however many sections assign it. */
function headRows({ data, typeData }: FeeStatementData) {
  const heads = new Map<string, { name: string; type: string; total: number; paid: number }>();
  const fees = Object.values(data).flatMap(({ assignedFeeData }) => Object.values(assignedFeeData ?? {}));
  for (const { typeId, type = '', amount, amountPaid } of fees) {
    const name = typeData?.[String(typeId)]?.title ?? (type || 'Fee');
    const key = String(typeId || name);
    const head = heads.get(key) ?? { name, type, total: 0, paid: 0 };
    heads.set(key, {
      ...head,
      total: head.total + toPaise(amount),
      paid: head.paid + toPaise(amountPaid),
    });
  }
  // Numbered heads come first, as in every record of the portal.
  return Object.values(Object.fromEntries(heads));
}

const cellsOf = (row: string) => row.match(/<td(?=[\s>])[\s\S]*?<\/td>/gi) ?? [];

/** Sums stand below their columns, with "Total" before them. */
function totalRow(row: string, columns: number[], sums: number[]) {
  const words = new Map(columns.map((at, place) => [at, String(sums[place])]));
  for (const at of columns) if (!words.has(at - 1)) words.set(at - 1, 'Total');
  let at = -1;
  return row.replace(/(<td(?=[\s>])[^>]*>)([\s\S]*?)(<\/td>)/gi, (_, opening, content, closing) => {
    at += 1;
    const word = words.get(at);
    return `${opening}${word ? `<strong>${word}</strong>` : content.replace(/\{[^{}]*\}/g, '')}${closing}`;
  });
}

const amountColumns = ['Total_amount', 'Paid_amount', 'Balance_amount'];

function distribution(statement: FeeStatementData) {
  const heads = headRows(statement);
  return ([row = '', last = '']: string[]) => {
    const rows = heads.map(({ name, type, total, paid }, at) =>
      fillRow(row, {
        Sr_no: at + 1,
        Headwise_Distribution_Head_name: name,
        Headwise_Distribution_Head_type: type,
        Headwise_Distribution_Total_amount: toRupees(total),
        Headwise_Distribution_Paid_amount: toRupees(paid),
        Headwise_Distribution_Balance_amount: toRupees(total - paid),
      }),
    );
    if (!last.includes('{Headwise_Distribution_Total}')) return rows.join('');
    const { total, paid, balance } = feeTable(
      heads.map((head) => ({ amount: toRupees(head.total), amountPaid: toRupees(head.paid) })),
    );
    const columns = amountColumns.map((name) =>
      cellsOf(row)
        .map((cell) => cell.includes(`{Headwise_Distribution_${name}}`))
        .lastIndexOf(true),
    );
    return rows.join('') + totalRow(last, columns, [total, paid, balance]);
  };
}

const history =
  (payments: FeePayment[], series: ReceiptSeries) =>
  ([row = '']: string[]) =>
    payments
      .map((payment, at) =>
        fillRow(row, {
          Sr_no: at + 1,
          Payment_History_Payment_Date: payment.paymentDate ?? '',
          Payment_History_Payment_Mode: payment.paymentMode ?? '',
          Payment_History_Total_Paid_Amount: payment.amount ?? 0,
          Payment_History_Receipt_Series: referenceText(payment, series),
        }),
      )
      .join('');

/** Fills the institute's own statement. */
export function replacePlaceholdersWithValues(
  template: string,
  statement: FeeStatementData,
  institute: Institute,
  series: ReceiptSeries,
): string {
  const record = { ...statement.studentCustomData, ...institute };
  const payments = Object.values(statement.feesData ?? {});
  const withHeads = fillTable(
    textIn(template),
    'Headwise_distribution_table',
    ['td'],
    distribution(statement),
  );
  const withPayments = fillTable(withHeads, 'Payment_history_table', ['td', 'th'], history(payments, series));
  return fillPlaceholders(withPayments, (text) => valueFor(text, record) ?? '', /\{([\w\-()\s]+)\}/g);
}
