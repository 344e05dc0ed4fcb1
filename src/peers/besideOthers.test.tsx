import { questionBook } from '#portal/features/peers/peerLearning';
import { byId } from '#portal/lists';
import type { Portal } from '#portal/portal';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { type } from '@/testing/press';

const questionsOf = ({ world }: Portal) => questionBook(world).questions;
const mine = (portal: Portal) => byId(questionsOf(portal), '904') as object;

keepsWhatOthersSave([
  {
    name: 'a question',
    as: 'learner',
    at: 'EditQuestionScreen',
    params: () => ({ value: { pid: '904', postId: '9904' }, question: 'Practicals?' }),
    save: 'Update',
    record: mine,
    change: () => type('Question', 'When are the practicals?'),
    mine: { text: 'When are the practicals?' },
    others: { groupId: '502' },
    same: { text: 'Where are the practicals?' },
  },
]);

const answer = 'Your Answer ( Max 500 characters )';

addsOnce([
  {
    name: 'an answer',
    as: 'learner',
    at: 'QuestionDetailsScreen',
    params: () => ({ allValues: { pid: '901', subject: 'How do you explain recursion?' } }),
    save: 'Post',
    action: 'postAnswersOfSelectedQuestion',
    fill: () => type(answer, 'With two mirrors'),
    correct: () => type(answer, 'With two large mirrors'),
    records: (portal) => questionsOf(portal)[0]?.answers ?? [],
    another: (portal) =>
      questionsOf(portal)[0]?.answers.push({
        id: 990,
        byId: '4118',
        text: 'With two mirrors',
        on: portal.world.now(),
      }),
    isKept: true,
    isFinal: true,
  },
]);
