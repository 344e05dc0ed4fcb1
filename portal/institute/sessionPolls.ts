/*
 * Supplies two polls for a lecture held online, with times counted from the moment they are built.
 * The session is looked up first, and its id goes into both polls. Answers start out empty and are
 * kept inside each poll.
 */
import { part, type World } from '#portal/world';
import { type TeachingSession, teaching } from './teachingSessions';

export interface PollQuestion {
  id: string;
  /**
   * The three spellings follow no common pattern, so compare with the exact text.
   */
  kind: 'SINGLE-CHOICE' | 'multipleChoice' | 'DESCRIPTIVE';
  text: string;
  /** A file name under `pictures/polls`, for a question or a choice. */
  picture?: string;
  /**
   * Empty for a descriptive question, whose answer is typed.
   */
  choices: { id: string; text: string; picture?: string }[];
}

export interface SessionPoll {
  id: string;
  sessionId: string;
  title: string;
  from: Date;
  until: Date;
  questions: PollQuestion[];
  /** By learner, then by question: ids of choices, or the text that was typed. */
  answers: Record<string, Record<string, string[]>>;
}

/**
 * Ids count from "1" in the order given. Go by the id and not by the position, since the second
 * question below has choices "4", "7" and "9".
 */
const choices = (...texts: string[]) => texts.map((text, at) => ({ id: String(at + 1), text }));

function firstPolls(world: World, sessionId: string): SessionPoll[] {
  // A negative count lies in the past. The first poll runs from -10 to 45, which is 55 minutes;
  // the second ends at 4, soon after it is built.
  const minutes = (count: number) => new Date(world.now().getTime() + count * 60_000);
  // Holds only what both polls may share. `answers` is written out in each poll instead, because
  // one object here would mix the answers of the two.
  const common = { sessionId, from: minutes(-10) };
  return [
    {
      ...common,
      id: '701',
      answers: {},
      title: 'How was the lecture on normal forms?',
      until: minutes(45),
      questions: [
        {
          id: '1',
          kind: 'SINGLE-CHOICE',
          text: 'How fast was it?',
          choices: choices('Too slow', 'Just right', 'Too fast'),
        },
        {
          id: '2',
          kind: 'multipleChoice',
          text: 'Which of these relations would you like to see taken apart once more in the tutorial on Thursday?',
          picture: 'relations.svg',
          choices: [
            { id: '4', text: 'Orders with their items', picture: 'orders.svg' },
            { id: '7', text: 'Students, courses and the teachers who examine them' },
            { id: '9', text: 'None of them' },
          ],
        },
        { id: '3', kind: 'DESCRIPTIVE', text: 'What was left open?', choices: [] },
      ],
    },
    {
      ...common,
      id: '702',
      answers: {},
      title: 'Where shall we meet for the revision?',
      until: minutes(4),
      questions: [],
    },
  ];
}

/** The polls of today's lecture. */
export const sessionPolls = part((world) => {
  // Takes the first session that has an online class. There has to be one: the cast hides a
  // missing session from the type check, and reading its id would then throw.
  const today = teaching(world).sessions.find(({ onlineClass }) => onlineClass) as TeachingSession;
  return firstPolls(world, today.id);
});
