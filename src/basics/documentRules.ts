import { toWordsConvert } from './amountInWords';
import { formatDate } from './dates';
import { readRupees, rupeesText } from './money';
import { documentText, fillPlaceholders, Markup, placeholderFields } from './placeholders';
import { plainText } from './texts';

/** How one kind of document reads the institute's template: certificates, tickets and their receipts. */
export interface DocumentRules {
  /** The fields by the names that the template has for them; any other name is that of the field itself. */
  fields: Record<string, string>;
  /** The field with the address of the institute's logo. */
  logo: string;
  /** Writes the day of the payment in the form that its name asks for; otherwise it stands as it came. */
  writesDates?: true;
}

const { Student_first_name, Student_last_name, ...person } = placeholderFields;

export const learnerNames = { Student_first_name, Student_last_name } as Record<string, string>;

/** What these documents have in common. */
export const documentFields: Record<string, string> = {
  ...person,
  Payment_date: 'paymentDate',
  payment_date: 'paymentDate',
  gender: 'gender',
  Year: 'admissionYear',
  Student_roll_number: 'rollNo',
  paid_amount: 'paidAmount',
  Receipt_series_name: 'seriesName',
  Transaction_id: 'transactionId',
  ov_user_id: 'ovUserId',
  admission_type: 'admissionType',
  admission_series: 'admissionSeries',
  GRN: 'GRN',
  GRN_series: 'GRNSeries',
  university_number: 'universityNumber',
  certificate_title: 'certificateTitle',
  certificate_series_id: 'certificateSeriesId',
};

const dateForms: Record<string, string> = {
  Payment_date_dd_mm_yyyy: 'DD-MM-YYYY',
  Payment_date_mm_dd_yyyy: 'MM-DD-YYYY',
  Payment_date_yyyy_dd_mm: 'YYYY-DD-MM',
  Payment_date_yyyy_mm_dd: 'YYYY-MM-DD',
};

function inWords(amount: unknown) {
  const paise = readRupees(amount);
  return paise === undefined ? 'Invalid number' : toWordsConvert(rupeesText(paise));
}

/** The portal writes signs into institutes' names as markup. */
const instituteNames = ['instituteName', 'Organisation_name'];

function valueFor(name: string, record: Record<string, unknown>, rules: DocumentRules): unknown {
  const form = dateForms[name];
  if (name === 'paid_amount_in_words') return inWords(record.paidAmount);
  if (form) {
    const day = String(record.paymentDateRaw ?? '');
    return rules.writesDates ? formatDate(day, form) : day;
  }
  const field = rules.fields[name] ?? name;
  const value = record[field];
  if (value && field === rules.logo)
    return new Markup(
      `<img src="${documentText(value)}" style="width: 60px; height: 65px;" class="fr-fic fr-dii">`,
    );
  if (value && instituteNames.includes(field)) return plainText(String(value));
  // What the portal has no value for stays empty; a name that nobody knows stays as it is written.
  return value ?? (name in rules.fields ? '' : undefined);
}

export const fillDocument = (template: string, record: Record<string, unknown>, rules: DocumentRules) =>
  fillPlaceholders(template, (name) => valueFor(name, record, rules));
