import { useAction, useLoad } from '@/api';
import { show, toast } from '@/basics';
import { ProgressDialog, Screen } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { ruleWords } from '../changes/useEditGate';
import { CourseList } from '../courses/CourseList';
import type { AssignedCourse } from '../model/courses';
import { createRefusal } from '../model/sessionRules';
import { callRules, getPlanningFacultyAssignedCourses } from '../requests';

/** The course of a new session, tutorial or revision. */
export default function SubjectSelection() {
  const { sessionType } = useParams<'SubjectSelection'>().items;
  const account = useAccount();
  const courses = useLoad({ ...getPlanningFacultyAssignedCourses(account), onReturn: false });

  const getPlanningConfigurationRules = useAction<AssignedCourse>({
    ask: (course) => callRules(account, course),
    mayRepeat: true,
    done: ({ data }, course) => {
      const rules = data?.[course.semesterId];
      const refusal = createRefusal(sessionType, rules, 'courseSelection');
      if (refusal) show(toast(refusal, 'long'));
      else void go('CreateNewSession', { items: { course, sessionType }, rules });
    },
    words: ruleWords,
  });

  return (
    <Screen ownScroll>
      <CourseList load={courses} onOpen={(course) => void getPlanningConfigurationRules.run(course)} />
      <ProgressDialog open={getPlanningConfigurationRules.running} text="Please wait..." />
    </Screen>
  );
}
