import { useState } from 'react';
import { useLoad } from '@/api';
import type { Account } from '@/storage';
import * as requests from './requests';

/** Everything that the portal tells the home. Each section shows its part as soon as it is there. */
export function useHomeData(account: Account) {
  const [refreshing, setRefreshing] = useState(false);

  const placement = useLoad(requests.getDashboardData(account));
  const assignments = useLoad(requests.getAssignmentCountOfStudent(account));
  const credits = useLoad(requests.getStudentsTotalCredits(account));
  const ranking = useLoad(requests.getUserMonthlyRankingForLeaderboard(account));

  // The rest comes one after another, in the order of the page: a weak network is never asked for all of it at once.
  const courses = useLoad(requests.getCourseCountOfStudent(account));
  const feeModule = useLoad({ ...requests.getFeesConfiguration(account), after: courses });
  const fees = useLoad({
    ...requests.getLearnerFeesDashboardCountDetails(account),
    after: feeModule,
    when: feeModule.value === true,
  });
  const notifications = useLoad({
    ...requests.getLearnerNotifications(account),
    after: feeModule,
  });
  const mentor = useLoad({ ...requests.getMentorDetails(account), after: notifications });
  const events = useLoad({ ...requests.getEventDetails(account), after: mentor });
  const notices = useLoad({ ...requests.getNoticeDetails(account), after: events });

  const handleRefresh = async () => {
    setRefreshing(true);
    await Promise.all([placement, assignments, credits, ranking, courses].map((load) => load.refresh()));
    setRefreshing(false);
  };

  return {
    placement,
    assignments,
    credits,
    ranking,
    courses,
    feeModule,
    fees,
    notifications,
    mentor,
    events,
    notices,
    refreshing,
    handleRefresh,
  };
}

export type HomeData = ReturnType<typeof useHomeData>;
