import { documentText, type Paise, toRupees } from '@/basics';
import type { Id } from '@/storage';
import {
  type AssessmentType,
  type ExamFeeHead,
  type ExamFormDetails,
  type ExamSubject,
  offeredTypes,
  totalOf,
} from '../requests';
import type { SubjectChoice } from '../subjectChoice';

const style = `
body { font: 12px Arial, sans-serif; margin: 12px; }
h1, h2 { color: #125496; text-align: center; }
h1 { font-size: 18px; }
h2 { font-size: 14px; }
table { width: 100%; border-collapse: collapse; }
th, td { border: 1px solid #ccc; padding: 6px; text-align: left; }
th { background: #f2f2f2; }
img { max-width: 150px; }
input { pointer-events: none; }
.fees { width: 350px; margin: 0 auto; }`;

const cells: Record<string, keyof ExamSubject> = {
  'Course Code': 'course_code',
  'Course Name': 'subject_name',
  'Course Type': 'subject_type',
  'Course Choice': 'subject_choice',
  'Semester Number': 'semester_number',
  'Assessment Types': 'examType',
};

const row = (cells: string[], tag = 'td') =>
  `<tr>${cells.map((cell) => `<${tag}>${cell}</${tag}>`).join('')}</tr>`;
const whole = (content: string) => `<tr><td colspan="2">${content}</td></tr>`;
const money = (amount?: Paise) => (amount === undefined ? '-' : String(toRupees(amount)));
const bold = (value: unknown) => `<b>${documentText(value)}</b>`;

interface ExamFormContent {
  details: ExamFormDetails;
  types: AssessmentType[];
  fees: ExamFeeHead[];
  /** The learner's values by the type of the field. */
  values: Record<Id, string>;
  choice: SubjectChoice;
}

/** The page that a learner keeps of an exam form. */
export function examFormHtml({ details, types, fees, values, choice }: ExamFormContent) {
  const offered = offeredTypes(types, details);
  const fields = details.fields.map(({ typeId, type, label }) =>
    row([
      bold(label),
      type === 'Profile Picture'
        ? `<img src="${documentText(details.photo)}" alt="Profile Picture">`
        : documentText(values[typeId]),
    ]),
  );
  const subjects = details.subjects.map((subject) =>
    row([
      ...details.columns.map((column) => documentText(cells[column] && subject[cells[column]])),
      ...offered.map(({ id }) => {
        const on = choice.subjectData[subject.subjectid]?.includes(id);
        return `<input type="checkbox"${on ? ' checked' : ''}>`;
      }),
    ]),
  );
  const heads = fees.map(({ name, amount }) => row([bold(name), money(amount)]));

  return `<!doctype html>
<html lang="en"><head><meta charset="UTF-8"><title>Exam Form</title><style>${style}</style></head><body>
<h1>Exam Form</h1>
<table>
${fields.join('\n')}
${whole(`<h2>Exam Configuration</h2><table>
${row([...details.columns, ...offered.map(({ name }) => name)].map(documentText), 'th')}
${subjects.join('\n')}
</table>`)}
${whole('<h2>Payment Configuration</h2>')}
${whole(`<table class="fees">
${row(['Fee Type', 'Fee Amount Rs.'], 'th')}
${heads.join('\n')}
${row([bold('Total Fee'), bold(money(totalOf(fees)))])}
</table>`)}
</table></body></html>`;
}
