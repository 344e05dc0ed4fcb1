/*
 * Describes how giving feedback differs between parents and learners, so that shared screens can
 * take a `Kind` from `kindOf` and needn't ask who is signed in. A kind supplies its routes, texts
 * and counter, the person to name in a request, and the way its list is loaded. Both lists go
 * through the same `getForms`, which builds the request and lets each kind add its own rules. The
 * counts arrive in the same reply as the forms and are turned into what shows by `pending` and
 * `completed`.
 */
import type { ReactNode } from 'react';
import {
  acceptStatus,
  makeApiCall,
  noConnection,
  orderedRecords,
  type PagedList,
  type Reply,
  toList,
} from '@/api';
import { snackbar, toast } from '@/basics';
import { Text } from '@/components';
import { type Account, type AccountKind, filled, type Id } from '@/storage';
import type { AssignedFeedbackForm, GraphData } from './forms';

export interface FeedbackFilter {
  /**
   * An empty text stands for no filter; "submit" selects the answered forms.
   */
  status: string;
  type: string;
}

interface Kind {
  getForms: (account: Account, filter: FeedbackFilter) => Forms;
  /** The counts as they show; nothing for one that isn't known. */
  pending: (counts: GraphData) => GraphData[string];
  completed: (counts: GraphData) => GraphData[string];
  /** What the forms may be about, where one can choose; the counts then filter too. */
  types?: { value: string; label: string }[];
  routes: {
    list: 'FeedbackForParent' | 'FeedbackSemisterList';
    view: 'ViewParentFeedback' | 'viewfeedback';
    submit: 'SubmitParentFeedback' | 'SubmitFeedback';
  };
  /** Back leads from the questions to the form's details, not to the list. */
  backToDetails: boolean;
  submittedWord: string;
  emptyText: string;
  endText?: string;
  submittedText: string;
  expiredText: string;
  counter: (number: number, count: number) => ReactNode;
  unansweredText: string;
  submitAction: string;
  person: (account: Account) => Record<string, Id | undefined>;
  /** How often a refused submission is sent again by itself. */
  repeats: number;
  thanks: (reply: Reply) => { title: string; text?: string };
}

const pageSize = 10;

type Forms = PagedList<AssignedFeedbackForm, GraphData>;

/**
 * The part of a list request that differs by kind. What is named neither `action`, `person` nor
 * `type` is handed on to `toList` as it is.
 */
interface Asked extends Pick<Forms, 'accept' | 'refusedIfEmpty' | 'words'> {
  action: string;
  person: Record<string, Id | undefined>;
  type?: string;
  beside?: Forms['beside'];
}

/**
 * `rules` is spread last, so a kind's own `beside` replaces the common one. Pages count from 0
 * here and from 1 at the portal: the first is asked for as `page_index` 1. `filter_type` is sent
 * even when empty and left out only when undefined, as for a parent.
 */
const getForms = (account: Account, status: string, { action, person, type, ...rules }: Asked) =>
  toList<AssignedFeedbackForm, GraphData>(
    makeApiCall[account.kind],
    'api-app/feedback/feedback.php',
    action,
    (page) => ({
      iid: account.instituteId,
      ...person,
      aca_yr: account.yearId,
      filter_status: status,
      ...(type !== undefined && { filter_type: type }),
      page_index: page + 1,
      limit: pageSize,
    }),
    {
      // `Object.values` puts keys that look like whole numbers in ascending order, so forms keyed
      // by id would lose the portal's order. Where the reply carries `sortedIdArray`, the order is
      // taken from there.
      rows: (reply) => (reply.sortedIdArray ? orderedRecords(reply) : Object.values(reply.data ?? {})),
      beside: ({ graphData }) => graphData,
      // Ids may come as numbers or as texts; as texts, 7 and "7" are the same form.
      keyOf: ({ feedbackId }) => String(feedbackId),
      pageSize,
      ...rules,
    },
  );

/** Nothing where none of them is known. */
const sum = (...counts: GraphData[string][]) =>
  counts.some(filled) ? counts.reduce<number>((all, one) => all + (Number(one) || 0), 0) : undefined;

/**
 * Unlike `sum`, this turns an unknown count into 0.
 */
const orZero = (count: GraphData[string]) => (filled(count) ? count : 0);

const parent: Kind = {
  getForms: (account, { status }) =>
    getForms(account, status, {
      action: 'getParentAssignedFeedbackList',
      person: { parent_id: account.userId },
      accept: acceptStatus,
      // A reply without `graphData` still gives an object, so a parent's counts become 0 and don't
      // stay unknown.
      beside: ({ graphData }) => graphData ?? {},
      words: {
        offline: noConnection.snackbar,
        // The portal's own message shows only when the status is "fail"; any other failure, or an
        // empty message, gets the fixed text.
        failed: (message, reply) =>
          snackbar(
            (reply.status === 'fail' && message) || 'Failed to retrieve feedback list, Please try again',
            'long',
          ),
      },
    }),
  pending: ({ openPendingFeedbackCount }) => orZero(openPendingFeedbackCount),
  completed: ({ totalSubmittedFeedback }) => orZero(totalSubmittedFeedback),
  routes: { list: 'FeedbackForParent', view: 'ViewParentFeedback', submit: 'SubmitParentFeedback' },
  backToDetails: false,
  submittedWord: 'Submitted',
  emptyText: 'No feedback data available.',
  endText: 'No additional feedback entries are available at this time.',
  submittedText: 'Feedback Submitted !',
  expiredText: 'Feedback Expired !',
  counter: (number, count) => (
    <Text>
      Questions <Text kind="strong">{number}</Text> of {count}
    </Text>
  ),
  unansweredText: 'Please select answer to proceed for next question.',
  submitAction: 'submitParentFeedback',
  person: ({ userId }) => ({ parent_id: userId }),
  repeats: 3,
  thanks: () => ({ title: 'Feedback Submitted', text: 'Successfully' }),
};

const learner: Kind = {
  getForms: (account, { status, type }) =>
    getForms(account, status, {
      action: 'getStudentAssignedFeedbackList',
      person: { student_id: account.learnerId },
      type,
      refusedIfEmpty: true,
      words: { offline: toast('Please check your internet connection.') },
    }),
  // Forms that open later or have expired count as pending too. With 2 open, 1 upcoming and no
  // expired count this gives 3; with none of the three known it gives nothing.
  pending: ({ openPendingFeedbackCount, upcomingFeedbackCount, expiredFeedbackCount }) =>
    sum(openPendingFeedbackCount, upcomingFeedbackCount, expiredFeedbackCount),
  // Pads to two digits: 2 shows as "02", 12 stays "12".
  completed: ({ totalSubmittedFeedback }) =>
    filled(totalSubmittedFeedback) ? String(totalSubmittedFeedback).padStart(2, '0') : undefined,
  types: [
    { value: 'course', label: 'Course' },
    { value: 'instructor', label: 'Instructor' },
    { value: 'non-teaching', label: 'Non Teaching' },
    { value: 'activity', label: 'Activity' },
  ],
  routes: { list: 'FeedbackSemisterList', view: 'viewfeedback', submit: 'SubmitFeedback' },
  backToDetails: true,
  submittedWord: 'Completed',
  emptyText: 'Feedbacks are not available.',
  submittedText: 'Feedback Submitted Successfully !',
  expiredText: 'Feedback Expired !',
  counter: (number, count) => <Text>{`Question ${number}/${count}`}</Text>,
  unansweredText: 'please answer the question',
  submitAction: 'submitLearnerFeedback',
  // The submission names the learner as `learner_id`, whereas the list request uses `student_id`
  // for the same id.
  person: ({ learnerId }) => ({ learner_id: learnerId }),
  repeats: 0,
  thanks: ({ message }) => ({ title: message || 'Feedback Submitted' }),
};

/** What differs between those who give feedback. */
export const kindOf = ({ kind }: { kind: AccountKind }) => (kind === 'learner' ? learner : parent);
