import { StyleSheet, View } from 'react-native';
import { dateText, formatDate, plainText } from '@/basics';
import { Card, Icon, type IconName, Status, space, Text, type Tone } from '@/components';
import { appliedOn, durationText, type StaffLeave, standInOf, statusOf } from '../records';

/** "5 Jan 2027", or from one day to another. */
export const periodText = ({ Fromdate, Todate }: Pick<StaffLeave, 'Fromdate' | 'Todate'>) =>
  [...new Set([dateText(Fromdate), dateText(Todate)])].filter(Boolean).join(' to ');

const standInTexts: Record<string, { icon: IconName; tone: Tone; says: string }> = {
  Accepted: {
    icon: 'handshake',
    tone: 'green',
    says: 'has accepted your alternative responsibility request',
  },
  Declined: {
    icon: 'handshake-slash',
    tone: 'red',
    says: 'has declined your alternative responsibility request',
  },
};
const waiting = {
  icon: 'hand-holding' as IconName,
  tone: 'amber' as Tone,
  says: 'Alternative responsibility request is Pending',
};

function StandIn({ leave }: { leave: StaffLeave }) {
  const asked = standInOf(leave);
  if (!asked) return null;
  const answer = standInTexts[asked.requestStatus ?? ''];
  const { icon, tone, says } = answer ?? waiting;
  return (
    <View style={styles.line}>
      <Icon name={icon} size={14} />
      <Text tone={tone} style={{ flex: 1 }}>
        {answer ? `${plainText(asked.alternateResponsibleName ?? '')} ${says}` : says}
      </Text>
    </View>
  );
}

interface Props {
  leave: StaffLeave;
  /** Says whose it is. */
  ofTeam?: boolean;
  onPress: () => void;
}

/** A leave, one's own or that of somebody in the team. */
export function LeaveCard({ leave, ofTeam, onPress }: Props) {
  const { EmployeeName, leaveTypeTitle = '', Reason = '' } = leave;
  const name = ofTeam && EmployeeName;
  const applied = formatDate(appliedOn(leave), 'DD MMM, YYYY');
  return (
    <Card onPress={onPress}>
      <View style={styles.head}>
        <Text kind="heading" style={{ flex: 1 }}>
          {plainText(name || leaveTypeTitle)}
        </Text>
        <Status {...statusOf(leave.Status)} />
      </View>
      <Text kind="strong">{periodText(leave)}</Text>
      {!!name && <Text>{plainText(leaveTypeTitle)}</Text>}
      <Text tone="quiet">{`Applied on ${applied} for ${durationText(leave)}`}</Text>
      {name ? !!Reason && <Text tone="quiet">{plainText(Reason)}</Text> : <StandIn leave={leave} />}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
