import { act, fireEvent } from '@testing-library/react-native';
import { allCourses } from '#portal/features/courses/courseData';
import { go } from '@/navigation';
import { openApp, reopenApp, screen } from '@/testing/openApp';
import { pass, press, said } from '@/testing/press';

test('each setting is saved for itself, and what is refused stays beside the stored value', async () => {
  const portal = await openApp({ as: 'faculty', at: 'ConfigureCourseScreen', params: { courseId: '2104' } });
  const course = allCourses(portal.world).find(({ id }) => id === '2104');
  const type = async (before: string, text: string) => {
    const field = await screen.findByDisplayValue(before);
    await act(async () => void fireEvent.changeText(field, text));
  };
  await press(/Course ID/);
  await type('COURSE-2104', 'COURSE-2101');
  await press('Save');
  await screen.findByText('Another course has this id already.');
  await type('COURSE-2101', 'ML-BY-HAND');
  await press('Save');
  await said('Saved');
  expect(course?.textId).toBe('ML-BY-HAND');

  await press(/Course Title/);
  await type('Machine Learning by Hand', '');
  await press('Save');
  await screen.findByText('Course Title cannot be empty.');
  await type('', 'Models by Hand');
  portal.switches.once('lms_ConfigureCourse', 'refuse');
  await press('Save');
  await said('Something went wrong while getting the data, please try again later');
  screen.getByDisplayValue('Models by Hand');
  expect(course?.title).toBe('Machine Learning by Hand');
  await reopenApp();
  await pass(5000);
  await act(() => go('ConfigureCourseScreen', { courseId: '2104' }));
  await screen.findByText('Not saved yet');
  await press(/Course Title/);
  await screen.findByDisplayValue('Models by Hand');
  await press('Cancel');
  await screen.findByText('Machine Learning by Hand');
  expect(screen.queryByText('Not saved yet')).toBeNull();

  await press(/Course Title/);
  await type('Machine Learning by Hand', 'Learning by Hand');
  if (course) course.title = 'Machines by Hand';
  await press('Save');
  await screen.findByText('Changed in the meantime');
  await press('Not yet');
  expect(course?.title).toBe('Machines by Hand');
  await press('Cancel');

  await press(/Course Picture/);
  await press('Mathematics');
  await press('Save');
  await said('Saved');
  expect(portal.world.files.get(course?.thumbnail ?? '')?.type).toBe('image/jpeg');
});
