import { allAssignments } from './features/assignments/assignments';
import { allCourses } from './features/courses/courses';
import { allEvents } from './features/events/events';
import { feeAccounts, feeModule } from './features/fees/fees';
import { credits } from './features/home/leaderboard';
import { allNotices } from './features/notices/notices';
import type { Learner } from './institute/people';
import { byId } from './lists';
import type { World } from './world';

const ownFees = (world: World, { id }: Learner) =>
  feeAccounts(world).filter(({ learnerId }) => learnerId === id);

/** What the home of a learner may look like besides the usual; to be chosen before the learner signs in. */
export const learnerHomes = {
  empty(world: World, learner: Learner) {
    for (const list of [allAssignments, allCourses, allEvents, allNotices, feeAccounts])
      list(world).length = 0;
    world.notifications.length = 0;
    for (const id of Object.keys(credits(world))) delete credits(world)[id];
    Object.assign(learner, { mentorId: undefined, picture: '' });
    Object.assign(world.institute(learner.instituteId) ?? {}, { logo: '' });
  },

  feesOff(world: World) {
    feeModule(world).shown = 'off';
  },

  withoutInstallment(world: World, learner: Learner) {
    for (const account of ownFees(world, learner)) account.installment = undefined;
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
    for (const account of ownFees(world, learner)) {
      Object.assign(account, { total: 1_250_000.5, paid: 625_000.25, installment: undefined });
    }
    Object.assign(byId(world.faculty, learner.mentorId) ?? {}, {
      firstName: 'Chandrashekharendra',
      lastName: 'Saraswathi Ramasubramanian',
    });
    for (const item of [...allEvents(world), ...allNotices(world)]) {
      item.title = `${item.title}: registration, rules, timetable and the list of all selected participants`;
    }
    for (const notification of world.notifications) {
      notification.text = `${notification.text}. Please read the details before the end of the week and tell your class.`;
    }
  },
};
