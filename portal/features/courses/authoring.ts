/*
 * Lets faculty build a course: create it, fill it with units, sub-units and test questions, set
 * its details and tie it to the syllabus. Most requests pass through authors, which finds the
 * course, and then where needed through inUnit and inTest, which narrow it to a unit, an item or a
 * question before the handler runs. Handlers change the objects in the world's course list in
 * place, so there is no separate step of saving. Creating a course and reading its contents list
 * stand apart, since the first has no course yet and the second admits more people than the
 * authors.
 */
import {
  type Asked,
  failed,
  type Handler,
  type Handlers,
  notAllowed,
  ok,
  own,
  type Payload,
} from '#portal/handlers';
import { curriculum, type Topic } from '#portal/institute/courses';
import type { Faculty } from '#portal/institute/people';
import { byId, sameId } from '#portal/lists';
import type { World } from '#portal/world';
import { authors, courseOf } from './courseAccess';
import {
  allCourses,
  approvers,
  type Course,
  type Item,
  isAuthor,
  isLmsAdmin,
  newCourse,
  newId,
  type TestQuestion,
  type Unit,
} from './courseData';
import { contentRecord, mapOf, nameOfPerson, questionRecord } from './courseRecords';

const done = (message: string) => ok({ status: 'success', message });

/**
 * Looked up by the lower-case extension. SVG stands here twice because an upload may name either
 * the file ending or the second half of the MIME type.
 */
const types: Record<string, string> = {
  mp3: 'audio/mpeg',
  mp4: 'video/mp4',
  avi: 'video/x-msvideo',
  pdf: 'application/pdf',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  svg: 'image/svg+xml',
  'svg+xml': 'image/svg+xml',
};

/** Uploads travel as Base64 inside the payload; the empty text keeps what is there. */
function keep(world: World, content: string, extension = '') {
  // Nothing is stored for empty content. In upload the empty result turns into an empty object, so
  // merging it leaves the old file alone.
  if (!content) return '';
  // The file name needs the short ending, so 'svg+xml' gives upload.svg while the type is still
  // looked up under the extension as sent. With no extension the file becomes upload.bin of type
  // application/octet-stream.
  const ending = extension === 'svg+xml' ? 'svg' : extension;
  return world.keepFile({
    name: `upload.${ending || 'bin'}`,
    type: types[extension.toLowerCase()] ?? 'application/octet-stream',
    bytes: new Uint8Array(Buffer.from(content, 'base64')),
  });
}

/**
 * Takes what follows the last slash: 'a/b/notes.pdf' gives 'notes.pdf', and an empty path stays
 * empty.
 */
const fileName = (path: string) => path.split('/').pop() ?? '';

/** What has been approved can be deleted, but not changed. */
const locked = () => failed('This unit has been approved.');

type Author = Asked<Faculty> & { course: Course };

/** For changes within one unit; `unit_id` names it, or it is the one that holds the item named under `field`. */
const inUnit = (
  answer: (asked: Author & { unit: Unit; item?: Item }) => ReturnType<Handler>,
  { field = 'subUnit_id', deletes = false } = {},
) =>
  authors((asked) => {
    const { payload, course } = asked;
    const holds = ({ items }: Unit) => byId(items, payload[field]) !== undefined;
    // A unit_id that matches wins; the search through the items serves requests that name just the
    // item. If unit_id names one unit and the item lies in another, item ends up undefined, so
    // handlers that need it must check.
    const unit = byId(course.units, payload.unit_id) ?? course.units.find(holds);
    if (!unit) return notAllowed();
    // Approval stops a change here, before the handler runs, so the handlers inside need no check
    // of their own. Questions of a test come under the same rule, because inTest is built on
    // inUnit.
    if (unit.status === 'approved' && !deletes) return locked();
    return answer({ ...asked, unit, item: byId(unit.items, payload[field]) });
  });

/**
 * The client's title is stored as name. Number turns a delay sent as text into the count of days
 * that Item expects.
 */
const described = ({ title, description, delay }: Payload) => ({
  name: String(title),
  description: String(description),
  delay: Number(delay),
});

/** What the kinds of sub-unit have of their own; nothing for a file that stays. */
const contents: Record<Item['type'], (asked: Author) => Partial<Item>> = {
  'AUDIO-FILE': (asked) => ({ ...upload(asked), minutes: asked.payload.approximateLearningTime }),
  'VIDEO-FILE': (asked) => ({ ...upload(asked), minutes: asked.payload.approximateLearningTime }),
  FILE: (asked) => upload(asked),
  URL: ({ payload }) => ({ attachment: payload.url }),
  // A test has no file; its marks and duration travel in the attachment field as the client sent
  // them.
  TEST: ({ payload }) => ({ attachment: payload.marksAndDuration }),
};

function upload({ payload, world }: Author): Partial<Item> {
  const file = keep(world, payload.file, payload.extension);
  // The empty object matters in changeItem: Object.assign then touches neither file nor
  // attachment. Returning empty texts instead would wipe the stored upload whenever somebody edits
  // just the title.
  return file ? { file, attachment: fileName(file) } : {};
}

const addItem = (type: Item['type']) =>
  inUnit((asked) => {
    // The order of the spreads counts: the blank defaults come first, so what the payload and the
    // kind of sub-unit supply replaces them. A file sub-unit without an upload keeps the empty
    // attachment and file.
    asked.unit.items.push({
      id: newId(asked.world),
      type,
      attachment: '',
      file: '',
      questions: [],
      topicIds: [],
      ...described(asked.payload),
      ...contents[type](asked),
    });
    return done('The sub-unit has been added.');
  });

const changeItem = (type: Item['type']) =>
  inUnit((asked) => {
    if (!asked.item) return notAllowed();
    // Neither source carries id, type, questions or topicIds, so a test keeps its questions and
    // its syllabus links when its title or settings change.
    Object.assign(asked.item, described(asked.payload), contents[type](asked));
    return done('The sub-unit has been changed.');
  });

/**
 * From the client's names to the stored ones. Adding a question fails when the lookup finds
 * nothing; updating does not consult this table, since a question keeps its type.
 */
const questionTypes: Record<string, TestQuestion['type']> = {
  singleCorrect: 'SINGLE-CHOICE',
  multipleCorrect: 'MULTIPLE-CHOICE',
  trueFalse: 'TRUE-FALSE',
};

/** The picture that a question or option has after it was saved: a new one, the stored one, or none. */
const pictureAfter = (world: World, content: string, extension: string, stored = '') =>
  extension ? keep(world, content, extension) : stored;

/**
 * Builds the whole list anew from the payload, so a stored option that the payload leaves out is
 * gone afterwards. Options that are matched keep their id, which matters because learners' stored
 * answers refer to options by id.
 */
const optionsOf = (world: World, { options_data }: Payload, known?: TestQuestion) =>
  options_data.map((option: Payload) => {
    // A new question has no known options, so the empty list matches nothing and its options get
    // fresh ids.
    const stored = byId(known?.options ?? [], option.optionId);
    // Without a new extension an option's stored picture survives just as long as optionImage is
    // not empty; empty text drops it. The question's own picture differs: it stays whenever no
    // extension is sent.
    return {
      id: stored?.id ?? newId(world),
      text: option.optionText,
      right: option.optionAnswerStatus === 'T',
      picture: pictureAfter(
        world,
        option.optionImage,
        option.optionImage_extension,
        option.optionImage && stored?.picture,
      ),
    };
  });

/**
 * Leaves out id and type on purpose of the merge: adding supplies both beside it, and updating
 * assigns the result over the stored question, which keeps them.
 */
const writtenQuestion = (world: World, payload: Payload, known?: TestQuestion) => ({
  text: payload.question_text,
  picture: pictureAfter(world, payload.question_image, payload.questionImage_extension, known?.picture),
  explanation: payload.explaination_text,
  explanationPicture: pictureAfter(
    world,
    payload.explaination_image,
    payload.questionExplainationImage_extension,
    known?.explanationPicture,
  ),
  options: optionsOf(world, payload, known),
});

/**
 * Compares trimmed texts, with case counting. The question under change is passed as `except` and
 * skipped by identity, so it has to be the object from test.questions; otherwise saving it with
 * its text untouched would look like a duplicate.
 */
const isAsked = (test: Item, { question_text }: Payload, except?: TestQuestion) =>
  test.questions.some((one) => one !== except && one.text.trim() === question_text.trim());

/** For changes to the questions of a test. */
const inTest = (answer: (asked: Author & { test: Item; question?: TestQuestion }) => ReturnType<Handler>) =>
  inUnit(
    ({ item, ...asked }) =>
      item?.type === 'TEST'
        ? answer({ ...asked, test: item, question: byId(item.questions, asked.payload.question_id) })
        : notAllowed(),
    { field: 'test_id' },
  );

function removePicture({ question, payload }: { question: TestQuestion; payload: Payload }) {
  // Clears one picture field of either a question or an option. A holder that was not found
  // changes nothing and is answered with 'no', just like one that had no picture.
  const remove = <Holder extends object>(holder: Holder | undefined, name: keyof Holder) => {
    // Has to be read before the field is cleared, or the answer would be 'no' every time.
    const had = !!holder?.[name];
    if (holder) Object.assign(holder, { [name]: '' });
    return ok({ status: 'success', attachmentAvailableToRemove: had ? 'yes' : 'no' });
  };
  if (payload.attachment_from === 'option')
    return remove(byId(question.options, payload.option_id), 'picture');
  // Anything but 'explainationImage' means the picture of the question itself.
  return remove(question, payload.attachment_type === 'explainationImage' ? 'explanationPicture' : 'picture');
}

/**
 * Maps a configuration key to the fields it changes; lms_ConfigureCourse merges the result into
 * the course. A new setting needs just an entry here.
 */
const settings: Record<string, (asked: Author) => Partial<Course>> = {
  course_title: ({ payload }) => ({ title: payload.value }),
  course_level: ({ payload }) => ({ level: payload.value }),
  course_description: ({ payload }) => ({ description: payload.value }),
  course_thumbnail: ({ payload, world }) => ({ thumbnail: keep(world, payload.file, payload.extension) }),
  course_requirement: ({ payload }) => ({ requirement: payload.value }),
  courseText_id: ({ payload }) => ({ textId: payload.value }),
  course_learning: ({ payload }) => ({ learning: payload.value }),
  // Tags arrive as one text: 'python,data' becomes the two tags 'python' and 'data'.
  course_keywords: ({ payload }) => ({ tags: String(payload.value).split(',') }),
};

/** Topics with the subject, semester and department that they belong to. */
function linkedTopics(world: World, ids: string[]) {
  // Flattens the tree of topics: withParts yields a topic without its subTopics, followed by those
  // of its parts, however deep. That way a link to a nested topic is found as well as one to a
  // top-level topic, and both carry their subject.
  const all = curriculum(world).subjects.flatMap((subject) => {
    const withParts = ({ subTopics, ...topic }: Topic): Omit<Topic, 'subTopics'>[] => [
      topic,
      ...subTopics.flatMap(withParts),
    ];
    return subject.topics.flatMap(withParts).map((topic) => ({ ...topic, subject }));
  });
  // Filtering the curriculum rather than walking the ids gives the curriculum's order, and an id
  // that no topic has simply drops out.
  return mapOf(
    all.filter(({ id }) => ids.includes(id)),
    ({ name, subject }) => {
      // A subject whose group is not found still gets its entry, with stream and group names
      // undefined.
      const group = byId(world.groups, subject.groupId);
      return {
        acayr: subject.yearId,
        streamName: byId(world.streams, group?.streamId)?.name,
        groupName: group?.name,
        subjectName: subject.name,
        topic: name,
      };
    },
  );
}

/** Units and sub-units alike can be linked. */
const linkable = ({ course, payload }: Author) =>
  byId(course.units, payload.unit_id) ??
  byId(
    course.units.flatMap(({ items }) => items),
    payload.unit_id,
  );

/** Courses as their authors write them. */
export const authoring: Handlers = {
  'api-app/lms/lms.php': {
    lms_addCourse: own('faculty_id', ({ payload, account, world }) => {
      // Drawn before the course is built because both the course and the answer need it. With id
      // '8001' newCourse also derives the text id 'COURSE-8001'.
      const id = newId(world);
      // The level is set to 'local' against newCourse's default of 'global', so a new course does
      // not appear at other institutes until its author changes the level.
      allCourses(world).push(
        newCourse({
          id,
          title: payload.title,
          description: payload.description,
          level: 'local',
          instituteId: account.instituteId,
          createdBy: account.id,
          thumbnail: keep(world, payload.file, payload.extension),
        }),
      );
      return ok({ status: 'success', courseId: id, message: 'The course has been created.' });
    }),
    // Does its own checks instead of using authors, which would turn away the approver and the
    // administrators.
    lms_getCourseContentsList: (asked) => {
      const { account, world } = asked;
      const course = courseOf(asked);
      if (!course || account.kind !== 'faculty') return notAllowed();
      // The approver's player reads it too.
      const approverId = approvers(world).get(course.createdBy)?.approverId;
      if (!isAuthor(course, account.id) && approverId !== account.id && !isLmsAdmin(account))
        return notAllowed();
      const data = contentRecord(world, course);
      return ok({
        data: { ...data, contentsDetails: { ...data.contentsDetails, unitCount: course.units.length } },
        approverName: nameOfPerson(world, approvers(world).get(account.id)?.approverId),
        LMSAdmin: world.faculty
          .filter((member) => isLmsAdmin(member) && member.instituteId === course.instituteId)
          .map(({ id }) => ({ name: nameOfPerson(world, id) })),
      });
    },
    lms_addUnitToCourse: authors(({ payload, course, world }) => {
      // Trimmed names are compared, so 'Trees ' clashes with 'Trees'. The client tells this case
      // apart by unitNameExists.
      if (course.units.some(({ name }) => name.trim() === payload.title.trim()))
        return ok({ status: 'fail', unitNameExists: 'yes', message: 'A unit of this name exists already.' });
      // A unit starts unapproved, so adding one to an approved course moves statusOf back to
      // 'in-progress', while learners keep the units approved earlier.
      course.units.push({
        id: newId(world),
        name: payload.title,
        description: payload.description,
        status: 'in-progress',
        items: [],
        history: [],
        topicIds: [],
      });
      return ok({ status: 'success', unitNameExists: 'no', message: 'The unit has been added.' });
    }),
    lms_updateCourseUnitDetails: inUnit(({ payload, unit }) => {
      Object.assign(unit, { name: payload.title, description: payload.description });
      return done('The unit has been changed.');
    }),
    lms_deleteCourseUnit: inUnit(
      ({ course, unit }) => {
        // The unit was found in this very array, so indexOf cannot give -1, with which splice
        // would remove the last unit.
        course.units.splice(course.units.indexOf(unit), 1);
        return done('The unit has been deleted.');
      },
      { deletes: true },
    ),
    lms_deleteCourseSubUnit: inUnit(
      ({ unit, item }) => {
        // A matching unit_id is enough to get this far, even when no such item exists. Without the
        // check indexOf would give -1 and splice would delete the unit's last item.
        if (!item) return notAllowed();
        unit.items.splice(unit.items.indexOf(item), 1);
        return done('The sub-unit has been deleted.');
      },
      { field: 'subunit_id', deletes: true },
    ),
    lms_addAudioTypeSubUnit: addItem('AUDIO-FILE'),
    lms_updateAudioTypeSubunitDetails: changeItem('AUDIO-FILE'),
    lms_addVideoTypeSubUnit: addItem('VIDEO-FILE'),
    lms_updateVideoTypeSubunitDetails: changeItem('VIDEO-FILE'),
    lms_addFileTypeSubUnit: addItem('FILE'),
    lms_updateFileTypeSubunitDetails: changeItem('FILE'),
    lms_addURLTypeSubUnit: addItem('URL'),
    lms_updateURLTypeSubunitDetails: changeItem('URL'),
    lms_addExamTypeSubUnit: addItem('TEST'),
    lms_updateExamTypeSubUnitDetails: changeItem('TEST'),
    lms_getTestTypeSubunitDetails: authors(({ payload, course, world }) => {
      // Reading goes through authors rather than inUnit, so the questions of an approved test can
      // still be shown. An unknown sub-unit gives an empty list, not an error.
      const items = course.units.flatMap((unit) => unit.items);
      const questions = byId(items, payload.subunit_id)?.questions ?? [];
      return ok({
        data: { questionDetails: mapOf(questions, (question) => questionRecord(world, question)) },
      });
    }),
    lms_addQuestionToExamTypeSubUnit: inTest(({ payload, test, world }) => {
      const type = questionTypes[payload.question_type];
      if (!type || isAsked(test, payload)) return failed('This question exists already in the test.');
      // The type is fixed here, once; the update request does not change it.
      test.questions.push({ id: newId(world), type, ...writtenQuestion(world, payload) });
      return done('The question has been added.');
    }),
    lms_updateQuestionToExamTypeSubUnit: inTest(({ payload, test, question, world }) => {
      if (!question) return notAllowed();
      // Handing over the question itself lets it keep its own text; a clash with another one is
      // reported as a flag for the client.
      if (isAsked(test, payload, question)) return ok({ status: 'fail', questionExistsAlready: 'yes' });
      Object.assign(question, writtenQuestion(world, payload, question));
      return ok({ status: 'success', questionExistsAlready: 'no' });
    }),
    lms_deleteQuestionFromExamTypeSubUnit: inTest(({ test, question }) => {
      if (!question) return notAllowed();
      test.questions.splice(test.questions.indexOf(question), 1);
      return ok({ status: 'success' });
    }),
    lms_removeCourseTestQuestionOptionAttachments: inTest(({ payload, question }) =>
      question ? removePicture({ question, payload }) : notAllowed(),
    ),
    lms_getCourseDetailsToConfigure: authors(({ course, world }) =>
      ok({
        data: {
          name: course.title,
          level: course.level,
          description: course.description,
          thumbnailFile: course.thumbnail && world.url(course.thumbnail),
          thumbnail: fileName(course.thumbnail),
          courseRequirement: course.requirement,
          courseTextId: course.textId,
          userLearning: course.learning,
          courseTags: course.tags,
        },
      }),
    ),
    lms_ConfigureCourse: authors((asked) => {
      const { payload, course, world } = asked;
      // The course itself is left out, so sending its present text id again is accepted. The
      // result counts for the key 'courseText_id' alone, though it is worked out for the other
      // keys too.
      const isTaken = allCourses(world).some((one) => one !== course && one.textId === payload.value);
      if (payload.configuration_key === 'courseText_id' && isTaken) return ok({ courseTextIdExists: 'yes' });
      // Where the table has no setting under the key, the optional call gives undefined, which
      // Object.assign ignores.
      Object.assign(course, settings[payload.configuration_key]?.(asked));
      return ok({ status: 'success', courseTextIdExists: 'no' });
    }),
    lms_getCourseContentsListWithLinkedSyllabusDetails: authors(({ course, world }) =>
      ok({
        data: mapOf(course.units, (unit) => ({
          unitName: unit.name,
          linkedSyllabusDetails: linkedTopics(world, unit.topicIds),
          subUnitDetails: mapOf(unit.items, ({ name, topicIds }) => ({
            Name: name,
            linkedSyllabusDetails: linkedTopics(world, topicIds),
          })),
        })),
      }),
    ),
    lms_linkUnitToSyllabus: authors((asked) => {
      // The target is a unit or a sub-unit; both have topicIds, so the rest need not know which.
      // This path does not go through inUnit, so approved units can be linked too.
      const target = linkable(asked);
      if (!target) return notAllowed();
      // Topics already linked are skipped and not counted: with '7' and '8' linked, a request for
      // '8,9' adds '9' and reports 1.
      const fresh = asked.payload.syllabus_ids
        .split(',')
        .filter((id: string) => !target.topicIds.includes(id));
      target.topicIds.push(...fresh);
      return ok({ linkedSyllabusCount: fresh.length, message: 'The syllabus has been linked.' });
    }),
    lms_unlinkUnitFromSyllabus: authors((asked) => {
      const target = linkable(asked);
      // The value of syllabus_ids is compared whole, so a request unlinks one topic: taking '8'
      // from '7', '8' and '9' leaves two and reports 1. With no target both lengths are 0, and so
      // is the count.
      const left = target?.topicIds.filter((id) => !sameId(id, asked.payload.syllabus_ids)) ?? [];
      const count = (target?.topicIds.length ?? 0) - left.length;
      if (target) target.topicIds = left;
      return ok({ unlinkedSyllabusCount: count, message: 'The syllabus has been unlinked.' });
    }),
  },
};
