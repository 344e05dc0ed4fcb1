/*
 * Puts a world into an unusual state by changing its records in place, so that whatever reads the
 * world afterwards finds the change. Lists are got from the feature modules by world and are
 * shortened or rewritten there rather than replaced. The functions return nothing and keep no copy
 * of what was there, so a change lasts as long as its world, and two of them used on one world add
 * up in the order of their calls.
 */
import { allAssignments } from './features/assignments/assignmentSets';
import { certificateRequests, certificates } from './features/certificates/certificateData';
import { allCourses } from './features/courses/courseData';
import { allEvents } from './features/events/eventData';
import { examForms } from './features/exams/examFormData';
import { feeStructures, feeSwitches, installments } from './features/fees/feeData';
import { credits } from './features/leaderboard/creditBook';
import { allNotices } from './features/notices/noticeData';
import type { Learner } from './institute/people';
import { byId } from './lists';
import type { World } from './world';

/** What the home of a learner may look like besides the usual; to be chosen before the learner signs in. */
export const learnerHomes = {
  empty(world: World, learner: Learner) {
    // Setting the length to 0 empties the array that other readers may hold too; a new array would
    // leave them with the old rows.
    for (const list of [
      allAssignments,
      certificateRequests,
      certificates,
      allCourses,
      allEvents,
      allNotices,
      examForms,
      feeStructures,
      installments,
    ])
      list(world).length = 0;
    world.notifications.length = 0;
    credits(world).length = 0;
    Object.assign(learner, { mentorId: undefined, picture: '' });
    // An institute that isn't found gets a throwaway object, so the write goes nowhere instead of
    // failing.
    Object.assign(world.institute(learner.instituteId) ?? {}, { logo: '' });
  },

  feesOff(world: World) {
    feeSwitches(world).display_fees_module = 'off';
  },

  withoutInstallment(world: World) {
    installments(world).length = 0;
  },

  /** The institute collects the learner's fees head by head. */
  headWiseFees(world: World, learner: Learner) {
    const others = '4118';
    // Swaps the owners: for learner 4117, a row of 4118 becomes 4117's and every other row goes to
    // 4118, so the learner loses the rows held before.
    for (const one of [...feeStructures(world), ...installments(world)])
      one.learnerId = one.learnerId === others ? learner.id : others;
  },

  withoutSemester(_world: World, learner: Learner) {
    for (const year of learner.years) year.defaultGroupId = undefined;
  },

  longNames(world: World, learner: Learner) {
    Object.assign(learner, {
      firstName: 'Venkatanarasimharajuvaripeta',
      lastName: 'Satyanarayana Subrahmanyeswara Rao',
      textId: 'SIT/2026-27/ENGG/COMP-SCI/AI-ML/0004117',
    });
    Object.assign(world.institute(learner.instituteId) ?? {}, {
      name: "<b>Smt. Savitribai Phule</b> Shikshan Prasarak Mandal's College of Engineering &amp; Research",
    });
    for (const stream of world.streams)
      stream.name = `${stream.name} (Artificial Intelligence and Machine Learning)`;
    for (const group of world.groups) group.name = `${group.name} - Choice Based Credit System, Revised 2024`;
    installments(world).length = 0;
    for (const structure of feeStructures(world)) {
      structure.name = `${structure.name}, as approved by the Fee Regulating Authority`;
      for (const head of structure.heads) head.name = `${head.name} and other charges`;
    }
    // Leaves 60,500,025 open on the first head: 120,600,050 less 60,100,025. Without a structure
    // or a head nothing is set.
    const tuition = feeStructures(world)[0]?.heads[0];
    if (tuition) Object.assign(tuition, { amount: 120_600_050, paid: 60_100_025 });
    // After `empty` there is no mentor id, so this finds nobody and changes nothing.
    Object.assign(byId(world.faculty, learner.mentorId) ?? {}, {
      firstName: 'Chandrashekharendra',
      lastName: 'Saraswathi Ramasubramanian',
    });
    for (const item of [
      ...allEvents(world),
      ...allNotices(world),
      ...certificates(world),
      ...examForms(world),
    ]) {
      item.title = `${item.title}: registration, rules, timetable and the list of all selected participants`;
    }
    for (const notification of world.notifications) {
      notification.text = `${notification.text}. Please read the details before the end of the week and tell your class.`;
    }
  },
};
