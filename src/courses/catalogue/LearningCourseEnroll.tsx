/*
 * Confirms the user's details and enrols them in a course. The screen first compares the user's
 * organization with the course's institute: a match goes straight to the form, while others wait
 * until the registration questions have loaded. RegistrationForm then keeps the answers by
 * question position, checks the applicant and the mandatory answers, and sends them through enrol.
 * The reply becomes a result dialog, and closing it after a success leaves the screen.
 */
import { useState } from 'react';
import { useAction, useLoad } from '@/api';
import { plainText } from '@/basics';
import {
  type AskedAnswer,
  type AskedAnswers,
  AskedField,
  Button,
  Card,
  Loaded,
  ResultDialog,
  Row,
  Screen,
  Section,
  Text,
} from '@/components';
import { goBack, useKeptForm, useParams } from '@/navigation';
import { useAccount, useStored } from '@/storage';
import {
  answeredForm,
  askedOf,
  getRegistrationForm,
  type RegistrationFormQuestion,
} from '../registrationForm';
import { courseWords, studiedCourse } from '../requests';
import { applicantOf, problemOf } from './applicant';
import { catalogueAction, enrol } from './requests';

/** Enrols the user in a course. Who comes from another institute answers the questions of its authors first. */
export default function LearningCourseEnroll() {
  const { courseId, courseInstituteName = '' } = useParams<'LearningCourseEnrollScreen'>();
  const account = useAccount();
  const { organization } = applicantOf(account, useStored());
  // A user without an organization counts as a guest too. Otherwise the two names must be exactly
  // equal, so a difference in case is enough to bring up the questions.
  const isGuest = !organization || organization !== plainText(courseInstituteName);
  // The condition sits inside the load because a hook has to run on every render, also for users
  // who need no questions.
  const questions = useLoad({ ...getRegistrationForm(account, courseId), when: isGuest, onReturn: false });
  if (!isGuest) return <RegistrationForm />;
  // An empty list is truthy, so a guest still gets the form when the course asks nothing. Until
  // there is a value, Loaded below shows the state of the load.
  if (questions.value) return <RegistrationForm questions={questions.value} />;
  return (
    <Screen>
      <Loaded load={questions}>{() => null}</Loaded>
    </Screen>
  );
}

/**
 * Keyed by question type, for use in the message about a missing answer.
 */
const kindNames = { textField: 'Text', dropDown: 'Dropdown', checkbox: 'Checkbox', radio: 'Radio' } as const;

/**
 * Answers are a text or a list. A missing answer, blanks alone and an empty list all count as
 * unanswered.
 */
const isAnswered = (answer: AskedAnswer = '') =>
  typeof answer === 'string' ? answer.trim() !== '' : answer.length > 0;

/**
 * Maps the position of each unanswered mandatory question to its message. If question 0 is
 * mandatory and blank, 1 optional and blank, and 2 mandatory and answered, only key 0 appears. The
 * keys match those given to form.field.
 */
const problemsIn = (questions: RegistrationFormQuestion[], answers: AskedAnswers) =>
  Object.fromEntries(
    questions.flatMap(({ mandatory, type }, at) =>
      mandatory && !isAnswered(answers[at])
        ? [[at, `Information for mandatory ${kindNames[type]} question has not been filled.`]]
        : [],
    ),
  );

/** Without questions for somebody of the course's own institute. */
function RegistrationForm({ questions }: { questions?: RegistrationFormQuestion[] }) {
  const { courseId } = useParams<'LearningCourseEnrollScreen'>();
  const account = useAccount();
  const applicant = applicantOf(account, useStored());
  const [problem, setProblem] = useState<string>();
  const [result, setResult] = useState<{ enrolled: boolean; message: string }>();
  // The course id is part of the name, so that answers kept for one course don't turn up in the
  // form of another.
  const form = useKeptForm<AskedAnswers>({
    name: `enrolment.${courseId}`,
    keep: (answers) => answers,
    start: {},
    // Without questions there is nothing to check, and the result is an empty object.
    check: (answers) => problemsIn(questions ?? [], answers),
  });
  const send = useAction({
    // A guest's answers are joined with their questions and sent as JSON text; without questions
    // no form content goes along.
    ask: (answers: AskedAnswers) =>
      enrol(account, courseId, questions ? JSON.stringify(answeredForm(questions, answers)) : ''),
    // Nobody is enrolled twice.
    mayRepeat: true,
    words: courseWords,
    changes: [studiedCourse, catalogueAction],
    // Both "no" (just assigned) and "yes" (assigned before) mean that the user is in the course
    // now, so both count as success. Any other value is a failure, and form.saved() is not called.
    done({ courseAlreadyAssigned, courseAssignedToCount, message }) {
      const enrolled = courseAlreadyAssigned === 'no' || courseAlreadyAssigned === 'yes';
      if (enrolled) form.saved();
      const texts: Record<string, string> = {
        no: message || 'Course assigned successfully.',
        yes: 'Course is already assigned',
      };
      // A count of zero suppresses the reply's own message, so the general failure text appears.
      // Number() lets "0" and 0 count alike. With a count of 2 and the message "Limit reached",
      // that message is shown.
      const failure = Number(courseAssignedToCount) === 0 ? '' : message;
      setResult({
        enrolled,
        message: texts[courseAlreadyAssigned] ?? (failure || 'Course could not be assigned.'),
      });
    },
  });
  // The applicant's details come first; the answers are not submitted while those have a problem.
  // The test uses found, because the problem state changes only with the next render. Setting it
  // on every attempt also clears an old message.
  const submit = () => {
    const found = problemOf(applicant);
    setProblem(found);
    if (!found) form.submit(send.run);
  };
  // result still holds this render's value after setResult, so the check works although the state
  // is being cleared. After a failure the user stays on the form and can submit again.
  const close = () => {
    setResult(undefined);
    if (result?.enrolled) goBack();
  };

  // Questions are keyed by position because their answers are: the one labelled "1." is field "0".
  // Only a success gets a closing time for its dialog.
  return (
    <>
      <Screen
        footer={
          <>
            {problem && (
              <Text tone="red" role="alert">
                {problem}
              </Text>
            )}
            <Button
              full
              label={result?.enrolled ? 'Enrolled.' : 'Submit'}
              disabled={result?.enrolled}
              loading={send.running}
              onPress={submit}
            />
          </>
        }
      >
        <Section title="Information">
          <Text tone="quiet">Check your personal information</Text>
          <Card>
            <Row label="Designation" value={applicant.designation} />
            <Row label="Name" value={applicant.name} />
            <Row label="Email" value={applicant.email} />
            <Row label="Contact No." value={applicant.contact} />
            <Row label="Organization" value={applicant.organization} />
          </Card>
        </Section>
        {questions?.map((question, at) => (
          <AskedField
            key={at}
            asked={{
              ...askedOf(question, at),
              label: `${at + 1}. ${question.labelText}`,
              placeholder: question.type === 'textField' ? 'Enter answer text' : 'Select options',
              note: question.mandatory ? 'Mandatory' : 'Not mandatory',
            }}
            {...form.field(String(at))}
          />
        ))}
      </Screen>
      <ResultDialog
        open={result !== undefined}
        failed={!result?.enrolled}
        text={result?.message}
        closeAfter={result?.enrolled ? 2000 : undefined}
        onClose={close}
      />
    </>
  );
}
