import { useState } from 'react';
import { View } from 'react-native';
import { usePagedList } from '@/api';
import { Button, EmptyState, List, Screen, SvgIcon } from '@/components';
import { go } from '@/navigation';
import { LeaveCard } from '../../shared/LeaveCard';
import { usePushedRequest } from '../../shared/usePushedRequest';
import { useLearner } from '../learner';
import { LeaveFilterRow } from './LeaveFilterRow';
import { cardOf, leavesOf } from './leaveRecords';
import { getLeaveRequest, getLeaveRequests, noFilters } from './requests';

const raiseRequest = () => void go('RequestLeave');

/** The learner's own leave requests. */
export default function LeaveRequests() {
  const account = useLearner();
  const [filters, setFilters] = useState(noFilters);
  const opensPushed = usePushedRequest(
    (id) => getLeaveRequest(account, id).ask(),
    (reply) => {
      const [requestDetails] = leavesOf(reply);
      if (requestDetails) void go('LeaveRequestDetails', { requestDetails });
    },
  );
  const list = usePagedList({ ...getLeaveRequests(account, filters), when: !opensPushed });

  return (
    <Screen
      ownScroll
      footer={
        list.rows.length > 0 && (
          <View style={{ flexDirection: 'row', justifyContent: 'flex-end' }}>
            <Button icon="plus" label="Raise Request" onPress={raiseRequest} />
          </View>
        )
      }
    >
      <List
        {...list}
        loading={opensPushed || list.loading}
        header={opensPushed ? null : <LeaveFilterRow onChange={setFilters} />}
        renderRow={(request) => (
          <LeaveCard
            {...cardOf(request)}
            onPress={() => void go('LeaveRequestDetails', { requestDetails: request })}
          />
        )}
        empty={
          <EmptyState
            picture={<SvgIcon name="leaveInactive" size={70} />}
            title="Leave has not been requested yet."
            text="Once the leave requested, system will show you the information."
            action={{ label: 'Raise Request', onPress: raiseRequest }}
          />
        }
      />
    </Screen>
  );
}
