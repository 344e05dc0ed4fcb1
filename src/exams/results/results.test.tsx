import { openApp, screen } from '@/testing/openApp';
import { press } from '@/testing/press';

test('a learner finds the marks of a practical by its batch', async () => {
  const portal = await openApp({ as: 'learner', at: 'ResultAnalysis' });
  await press(/^Semester 6/);
  await press(/^Compiler Construction/);
  await screen.findByText('Exams are not allocated for selected subject.');
  await press('Back');
  await press(/^Semester 5/);
  await screen.findByText('Practical | Batch A');
  await press(/^Data Communication/);
  await screen.findByText('42/50');
  const data = [{ assignedMarks: '' }, { assignedMarks: 'NA' }].map((exam) => ({ ...exam, totalmarks: 25 }));
  portal.switches.once('getResultAnalysisStudentAssignedExamDetails', { reply: { success: 'true', data } });
  await press('Back');
  await press(/^Semester 5/);
  await press(/^Data Communication/);
  await screen.findByText('-/25');
  screen.getByText('NA/25');
  portal.switches.once('getLearnerAssignedSubjectList', { reply: { success: 'true', data: { 51: [] } } });
  await press('Back');
  await press(/^Semester 5/);
  await screen.findByText('Subject details are not available.');
});
