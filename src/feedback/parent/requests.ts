/*
 * Builds the paged request for a parent's feedback forms, filtered by status, and says how its
 * replies are read. `toList` gets the request and these rules together; nothing is sent by
 * building them.
 */
import { acceptStatus, makeApiCall, noConnection, toList } from '@/api';
import { snackbar } from '@/basics';
import type { Account } from '@/storage';
import type { AssignedFeedbackForm, GraphData } from '../forms';

const pageSize = 10;

/** The forms that ask about the chosen child, with their counts beside them. */
export const getFeedbackForms = ({ userId, instituteId, yearId }: Account, filter_status: string) =>
  toList<AssignedFeedbackForm, GraphData>(
    makeApiCall.parent,
    'api-app/feedback/feedback.php',
    'getParentAssignedFeedbackList',
    (page) => ({
      iid: instituteId,
      parent_id: userId,
      aca_yr: yearId,
      filter_status,
      page_index: page + 1,
      limit: pageSize,
    }),
    {
      rows: ({ data }) => Object.values(data ?? {}),
      // Without `graphData` the counts are an empty object, which callers can tell from counts
      // that haven't loaded.
      beside: ({ graphData }) => graphData ?? {},
      keyOf: ({ feedbackId }) => String(feedbackId),
      pageSize,
      accept: acceptStatus,
      words: {
        offline: noConnection.snackbar,
        // Only a reply with status "fail" shows its own message.
        failed: (message, reply) =>
          snackbar(
            (reply.status === 'fail' && message) || 'Failed to retrieve feedback list, Please try again',
            'long',
          ),
      },
    },
  );
