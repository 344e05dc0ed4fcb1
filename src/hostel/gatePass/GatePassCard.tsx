import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/basics';
import { Card, CardHead, Icon, type IconName, space, Text } from '@/components';
import { type GatePass, passStatus } from './records';

const moment = (day = '', time = '') => [day, time].filter(Boolean).join(' at ');

interface LineProps {
  icon: IconName;
  label: string;
  value?: string;
}

export const Line = ({ icon, label, value }: LineProps) =>
  !!value && (
    <View style={styles.line}>
      <Icon name={icon} size={16} />
      <View style={{ flex: 1 }}>
        <Text kind="note" tone="quiet">
          {label}
        </Text>
        <Text>{value}</Text>
      </View>
    </View>
  );

/** Planned and actual moments of a pass. */
export const GatePassTimes = ({ pass }: { pass: GatePass }) => (
  <>
    <Line
      icon="sign-out-alt"
      label="Departure Date and Time"
      value={moment(pass.from_date_format, pass.in_time)}
    />
    <Line
      icon="sign-in-alt"
      label="Return Date and Time"
      value={moment(pass.to_date_format, pass.out_time)}
    />
    <Line
      icon="sign-out-alt"
      label="Actual Out-Time"
      value={
        pass.actual_out_time &&
        (formatDate(pass.actual_out_time, 'DD MMM, YYYY [at] hh:mm A') || pass.actual_out_time)
      }
    />
    <Line icon="sign-in-alt" label="Actual In-Time" value={pass.actualInTime} />
  </>
);

interface Props {
  pass: GatePass;
  /** On lists of more than one's own. */
  named: boolean;
  onPress: () => void;
}

export const GatePassCard = ({ pass, named, onPress }: Props) => (
  <Card onPress={onPress}>
    <CardHead title={named ? pass.student_name : pass.gate_pass_reason} status={passStatus(pass)} />
    <GatePassTimes pass={pass} />
    <Text kind="note" tone="quiet">{`Requested on : ${pass.requested_date ?? ''}.`}</Text>
  </Card>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
