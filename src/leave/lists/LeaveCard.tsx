/*
 * Draws one leave as a pressable card, laid out in two ways. A card with a person's name leads
 * with it and ends with a shortened reason; without one the leave type leads and StandIn tells how
 * the colleague answered. Wording of periods, durations and states comes from the shared words
 * module.
 */
import { StyleSheet, View } from 'react-native';
import { plainText, shortened } from '@/basics';
import { Card, CardHead, Icon, type IconName, space, Text, type Tone } from '@/components';
import type { StaffLeave } from '../records';
import { durationText, periodText, standInOf, statusOf } from '../words';

/**
 * Keys match the spelling colleaguesIn produces, lower case with a capital first; any other status
 * falls back to waiting. These texts follow the colleague's name, whereas the one in waiting is a
 * whole sentence.
 */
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
  const answer = standInTexts[asked.status ?? ''];
  const { icon, tone, says } = answer ?? waiting;
  return (
    <View style={styles.line}>
      <Icon name={icon} size={14} />
      <Text tone={tone} style={{ flex: 1 }}>
        {answer ? `${asked.name} ${says}` : says}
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
  const { typeTitle, reason, appliedOn } = leave;
  const name = ofTeam && leave.person;
  return (
    <Card onPress={onPress}>
      <CardHead title={name || typeTitle} status={statusOf(leave.status)} />
      <Text kind="strong">{periodText(leave)}</Text>
      {!!name && <Text>{typeTitle}</Text>}
      <Text tone="quiet">{`Applied on ${appliedOn} for ${durationText(leave)}`}</Text>
      {name ? (
        !!reason && <Text tone="quiet">{shortened(plainText(reason), 100, '...')}</Text>
      ) : (
        <StandIn leave={leave} />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
