import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useLoad } from '@/api';
import { Attachments, Card, Menu, ProgressDialog, Screen, Section, Timeline } from '@/components';
import { go, useParams } from '@/navigation';
import { LeaveCard } from '../../shared/LeaveCard';
import { statusMark } from '../../shared/leave';
import { useLearner } from '../learner';
import { cardOf, filesOf, isPending, type LeaveApprovalLevel } from './leaveRecords';
import { getLeaveRequest } from './requests';
import { useLeaveChanges } from './useLeaveChanges';

const entryOf = ({ level, role, employees, status }: LeaveApprovalLevel) => ({
  title: `Level ${level ?? ''}`,
  note: employees ? `${role} | ${employees}` : role,
  status: statusMark(status),
});

/** One request with the decisions on it and its files. */
export default function LeaveRequestDetails() {
  const { requestDetails } = useParams<'LeaveRequestDetails'>();
  const account = useLearner();
  const navigation = useNavigation();
  // Kept beside what the list knew: an older answer never shows in place of a newer one of the list.
  const load = useLoad({ ...getLeaveRequest(account, requestDetails.uid), input: requestDetails });
  const request = load.value ?? requestDetails;
  const { attachments, addFile, removeFile, deleteRequest, progress } = useLeaveChanges(request);
  const changed = { ...request, attachments };
  const levels = request.approvalLevels ?? [];

  const menu = isPending(request) && (
    <Menu
      items={[
        { label: 'Edit', icon: 'pen', onPress: () => void go('RequestLeave', { requestDetails: changed }) },
        { label: 'Delete', icon: 'trash', danger: true, onPress: () => void deleteRequest() },
      ]}
    />
  );
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => menu }), [navigation, menu]);

  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <LeaveCard {...cardOf(request)} />
      {levels.length > 0 && (
        <Section title="Approval">
          <Card>
            <Timeline entries={levels.map(entryOf)} />
          </Card>
        </Section>
      )}
      <Section title="Attachments">
        <Attachments files={filesOf(changed)} onAdd={addFile} onRemove={removeFile} />
      </Section>
      <ProgressDialog open={progress !== undefined} text={progress} />
    </Screen>
  );
}
