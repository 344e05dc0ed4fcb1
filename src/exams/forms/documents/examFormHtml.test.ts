import { noChoice } from '../subjectChoice';
import { examFormHtml } from './examFormHtml';

const subject = (subjectid: string, subject_name: string) => ({
  subjectid,
  subject_name,
  course_code: `C${subjectid}`,
  subject_type: 'theory',
  subject_choice: 'regular',
  semester_number: '5',
  examType: 'regular',
});

test('an exam form shows what was typed as words, and each mark in its own column', () => {
  const html = examFormHtml({
    details: {
      fields: [
        { typeId: '40', type: 'Profile Picture', label: 'Photo' },
        { typeId: '1', type: 'Text', label: 'Name <b>' },
      ],
      subjects: [subject('1', 'Signals & Systems'), subject('2', 'Machines')],
      columns: ['Course Code', 'Credits', 'Course Name'],
      assessmentTypes: ['10'],
      photo: '"><script>alert(1)</script>',
      saved: {},
    },
    types: [
      { id: '10', name: 'Term End' },
      { id: '20', name: 'Viva' },
    ],
    fees: [
      { id: '1', name: 'Late fee', amount: 10_050 },
      { id: '2', name: 'Fee', amount: 20_000 },
    ],
    values: { 1: '<img src=x onerror=alert(1)>' },
    choice: { ...noChoice, subjectData: { 1: ['10'] } },
  });
  expect(html).not.toMatch(/<script|<img src=x/);
  expect(html).toContain('<td>&lt;img src=x onerror=alert(1)&gt;</td>');
  expect(html).toContain('<th>Course Code</th><th>Credits</th><th>Course Name</th><th>Term End</th></tr>');
  expect(html).toContain(
    '<td>C1</td><td></td><td>Signals &amp; Systems</td><td><input type="checkbox" checked></td>',
  );
  expect(html).toContain('<td>C2</td><td></td><td>Machines</td><td><input type="checkbox"></td>');
  expect(html).toContain('<td><b>Total Fee</b></td><td><b>300.5</b></td>');
});
