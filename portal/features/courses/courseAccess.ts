/*
 * Wraps handlers so that they run only for somebody entitled to ask, and hands them the course or
 * enrolment it looked up on the way; anybody else is answered with notAllowed.
 */
import { type Asked, type Handler, notAllowed, only } from '#portal/handlers';
import type { Faculty } from '#portal/institute/people';
import { byId, sameId } from '#portal/lists';
import { allCourses, type Course, type Enrolment, enrolmentOf, isAuthor, isLmsAdmin } from './courseData';

type Answer<More, Who extends Asked = Asked> = (asked: Who & More) => ReturnType<Handler>;

/**
 * The two spellings serve different clients. An empty course_id still wins, since ?? passes over
 * just null and undefined.
 */
export const courseOf = ({ payload, world }: Pick<Asked, 'payload' | 'world'>) =>
  byId(allCourses(world), payload.course_id ?? payload.courseId);

/** For whoever studies the course; the payload names the enrolment under `field`. */
export const enrolled =
  (field: string, answer: Answer<{ course: Course; enrolment: Enrolment }>): Handler =>
  (asked) => {
    const course = courseOf(asked);
    const enrolment = course && enrolmentOf(course, asked.account.id);
    // The enrolment is found through the account, and the id in the payload must agree with it, so
    // naming another learner's enrolment leads nowhere.
    if (!enrolment || !sameId(enrolment.id, asked.payload[field])) return notAllowed();
    return answer({ ...asked, course, enrolment });
  };

/** For the staff who write the course. */
export const authors = (answer: Answer<{ course: Course }, Asked<Faculty>>): Handler =>
  only('faculty', (asked) => {
    const course = courseOf(asked);
    return course && isAuthor(course, asked.account.id) ? answer({ ...asked, course }) : notAllowed();
  });

/** For whoever looks after the institute's courses. */
export const admins = (answer: Answer<object, Asked<Faculty>>): Handler =>
  only('faculty', (asked) => (isLmsAdmin(asked.account) ? answer(asked) : notAllowed()));
