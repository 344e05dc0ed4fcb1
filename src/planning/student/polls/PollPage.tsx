/*
 * Shows a poll under its bar, with a view for each question and a button that submits. Answers and
 * the submitted state belong to the caller; the page itself only remembers whether time is up,
 * which the timer in the bar reports. From both it decides whether questions get an `onAnswer` and
 * whether Submit appears.
 */
import { useState } from 'react';
import { type Answers, Button, QuestionView, Screen, Text } from '@/components';
import questionsPicture from '@/images/Questions.png';
import { EmptyPoll } from './EmptyPoll';
import { PollBar, type PollPlace } from './PollBar';
import { endOf, questionsOf, type SessionPoll } from './polls';
import { RemainingTimer } from './RemainingTimer';

interface Props {
  poll: SessionPoll;
  place: PollPlace;
  submitted: boolean;
  answers: Answers;
  onAnswer: (questionId: string, given: string[]) => void;
  onSubmit: () => void;
}

/** One poll with its questions: they can be answered until it is submitted or closes. */
export function PollPage({ poll, place, submitted, answers, onAnswer, onSubmit }: Props) {
  // Starts as over, so a poll with an end takes no answers until the timer has reported that time
  // is left. A poll without an end draws no timer, and `end && over` then ignores this value.
  const [over, setOver] = useState(true);
  const end = endOf(poll);
  // Without an end the portal says whether it still takes answers.
  const isOpen = !submitted && !(end && over);
  const questions = questionsOf(poll);
  return (
    <>
      <PollBar {...place} title={poll.pollText}>
        {submitted ? (
          <Text kind="strong" tone="green">
            Submitted
          </Text>
        ) : (
          end && <RemainingTimer pollValidTill={end} callBack={setOver} />
        )}
      </PollBar>
      <Screen footer={isOpen && questions.length > 0 && <Button full label="Submit" onPress={onSubmit} />}>
        {questions.length === 0 && (
          <EmptyPoll picture={questionsPicture} text="No questions have been added to this poll yet." />
        )}
        {questions.map((question) => (
          <QuestionView
            key={`${poll.uniqueId}/${question.id}`}
            number="Que."
            question={question}
            answer={answers[question.id] ?? []}
            onAnswer={isOpen ? (given) => onAnswer(question.id, given) : undefined}
            field={{ placeholder: 'Enter your answer here' }}
          />
        ))}
      </Screen>
    </>
  );
}
