/*
 * Lets people ask questions and answer those of others, for everybody or within a department. The
 * handlers share the book that questionBook gives for a world, where answers sit inside their
 * question and both take their ids from one counter. A new question is pending and stays out of
 * the common lists until it is approved, though its author sees it at once. Authors are stored by
 * id alone and looked up among learners and faculty when something is listed.
 */
import { type Asked, type Handlers, ok, open, own, refused } from '#portal/handlers';
import type { Account } from '#portal/institute/people';
import { fullName } from '#portal/institute/people';
import { byId, sameId } from '#portal/lists';
import { readableDay } from '#portal/text';
import { part, type World } from '#portal/world';

/**
 * The id is a number, unlike that of a question, because the paging of one's own answers compares
 * and sorts by it.
 */
interface Answer {
  id: number;
  byId: string;
  text: string;
  on: Date;
}

interface Question {
  id: string;
  byId: string;
  text: string;
  type: 'global' | 'local';
  streamId: string;
  groupId: string;
  status: 'pending' | 'approved' | 'rejected';
  on: Date;
  answers: Answer[];
}

/**
 * The counter starts above every id entered here, so the first new question or answer gets 951.
 * The questions are dated by their position: the first lies six days back, the fourth three. Only
 * the first one has answers.
 */
export const questionBook = part((world): { questions: Question[]; lastId: number } => ({
  lastId: 950,
  questions: [
    [
      '901',
      '312',
      'How do you explain recursion to somebody who has never written a program?',
      'global',
      'approved',
    ],
    ['902', '4118', 'Which notes helped you most with operating systems?', 'local', 'approved'],
    ['903', '4117', 'When is a hash table slower than a sorted list?', 'global', 'approved'],
    ['904', '4117', 'Does anybody have the timetable of the practicals?', 'local', 'pending'],
  ].map(([id = '', byId = '', text = '', type, status], at) => ({
    id,
    byId,
    text,
    type: type as Question['type'],
    streamId: '51',
    groupId: '503',
    status: status as Question['status'],
    on: world.inDays(at - 6, '16:20'),
    answers:
      at === 0
        ? [
            {
              id: 931,
              byId: '4118',
              text: 'With two mirrors that face each other.',
              on: world.inDays(-5, '17:00'),
            },
            {
              id: 932,
              byId: '4117',
              text: 'With a queue: ask the one in front of you.',
              on: world.inDays(-4, '18:30'),
            },
          ]
        : [],
  })),
}));

/** What the platform's reviewers do with new questions. */
export const approveQuestions = (world: World) => {
  for (const question of questionBook(world).questions) question.status = 'approved';
};

/**
 * The cast hides a search that finds nothing, and the callers read the role of the result
 * unchecked. Every author in the book must therefore be among the learners or the faculty.
 */
const personOf = (world: World, id: string) =>
  [...world.learners, ...world.faculty].find((one) => sameId(one.id, id)) as Account;
const instituteOf = (world: World, { instituteId }: Account) =>
  byId(world.institutes, instituteId)?.shortName.toLowerCase();

/** An edit names a question by another id than its answers do. */
const postIdOf = ({ id }: Pick<Question, 'id'>) => `9${id}`;

/**
 * Both ids go out: question 902 has 902 as its pid, by which its answers are fetched, and 9902 as
 * its postId, by which an edit finds it.
 */
function shown(world: World, { id, byId: by, text, type, status, on, answers }: Question) {
  const person = personOf(world, by);
  return {
    pid: id,
    postId: postIdOf({ id }),
    subject: text,
    userName: fullName(person),
    username: fullName(person),
    userrole: person.role,
    institute: instituteOf(world, person),
    timestamp: readableDay(on),
    count: answers.length,
    type,
    status,
  };
}

/** What one asked oneself; else what was approved, of everybody or of the department. */
function list({ payload, account, world }: Asked) {
  const { type, streamId } = payload;
  // The branch for one's own questions ignores the status, so pending ones show there. In the
  // other branch the stream counts only for local questions; a global one is shown whatever stream
  // is asked for.
  const found = questionBook(world).questions.filter((question) =>
    type === 'self'
      ? question.byId === account.id
      : question.status === 'approved' &&
        question.type === type &&
        (type === 'global' || sameId(question.streamId, streamId)),
  );
  return ok({ Posts: found.map((question) => shown(world, question)) });
}

const answersOnPage = 10;

export const peerLearning: Handlers = {
  'api-app/peerLearning/peerLearning.php': {
    getPeerLearningQuestionsList: list,
    getUserAnswersList: ({ payload, account, world }) => {
      // No id, or 0, means the first page: every id is below infinity.
      const before = Number(payload.latestAnswerId) || Number.POSITIVE_INFINITY;
      // Ids rise with time, so sorting by id and cutting from the end gives the newest ten below
      // the limit, oldest first. With answers 951 to 975, the first page holds 966 to 975, and
      // asking again with 966 gives 956 to 965.
      const mine = questionBook(world)
        .questions.flatMap((question) => question.answers.map((answer) => ({ question, answer })))
        .filter(({ answer }) => answer.byId === account.id && answer.id < before)
        .sort((one, other) => one.answer.id - other.answer.id)
        .slice(-answersOnPage);
      return ok({
        Answers: mine.map(({ question, answer }) => ({
          uid: answer.id,
          postId: question.id,
          subject: question.text,
          answer: answer.text,
          type: question.type,
          timestamp: readableDay(answer.on),
        })),
      });
    },
    getAnswersOfSelectedQuestion: ({ payload, world }) => {
      const question = byId(questionBook(world).questions, payload.pid);
      if (!question) return refused('This question is not there any more.');
      return ok({
        Answers: question.answers.map((answer) => {
          const person = personOf(world, answer.byId);
          return {
            responseId: answer.id,
            answer: answer.text,
            username: fullName(person),
            institute: instituteOf(world, person),
            userRole: person.role,
            timestamp: readableDay(answer.on),
          };
        }),
      });
    },
    postQuestions: own('userId', ({ payload, account, world }) => {
      const book = questionBook(world);
      // Raised before use, so that the id is new to questions and answers alike.
      book.lastId += 1;
      // The type arrives as an object that holds the choice in its value, while the other fields
      // are plain and are turned into text.
      book.questions.push({
        id: String(book.lastId),
        byId: account.id,
        text: String(payload.question),
        type: payload.type.value,
        streamId: String(payload.stream_id),
        groupId: String(payload.semester_id),
        status: 'pending',
        on: world.now(),
        answers: [],
      });
      return ok({ message: 'Question posted successfully.' });
    }),
    postAnswersOfSelectedQuestion: own('userId', ({ payload, account, world }) => {
      const book = questionBook(world);
      const question = byId(book.questions, payload.postId);
      if (!question) return refused('This question is not there any more.');
      // The answer takes the next number of the shared counter, which keeps later answers above
      // earlier ones, as the paging needs.
      book.lastId += 1;
      question.answers.push({
        id: book.lastId,
        byId: account.id,
        text: String(payload.answer),
        on: world.now(),
      });
      return ok({ message: 'Answer posted successfully.' });
    }),
  },
  'app/peerlearning/updatequestion.php': {
    '': open(({ payload, world }) => {
      const question = questionBook(world).questions.find((one) => sameId(postIdOf(one), payload.pid));
      // An id that matches nothing gives undefined, which is not pending either, so this one check
      // also covers a missing question.
      if (question?.status !== 'pending') return refused('This question can not be changed.');
      question.text = String(payload.updatedquestion);
      return ok();
    }),
  },
  'app/student1/StudentAssignedStreamGroupList.php': {
    '': ({ account, world }) => {
      // The groups of all the student's years are gathered. An account of another kind has none
      // and gets an empty list instead of a refusal.
      const ids = account.kind === 'student' ? account.years.flatMap(({ groupIds }) => groupIds) : [];
      const groups = world.groups.filter(({ id }) => ids.includes(id));
      return ok({
        GroupData: groups.map(({ id, name, streamId }) => ({
          gid: id,
          streamid: streamId,
          semesterName: name,
          streamName: byId(world.streams, streamId)?.name,
        })),
      });
    },
  },
};
