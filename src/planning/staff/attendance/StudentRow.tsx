import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { colors, corners, Icon, Status, space, Text, TextField, tones, touchSize } from '@/components';
import type { Remark } from '../model/attendance';
import type { AttendanceStudent } from '../model/students';

export interface StudentMarks extends Remark {
  present: boolean;
}

interface Props extends StudentMarks {
  student: AttendanceStudent;
  /** What decides over the teacher's mark. */
  feesDue: boolean;
  leave?: boolean;
  scanned: boolean;
  biometric: boolean;
  readOnly: boolean;
  /** The remark can be written. */
  open: boolean;
  onMark: (id: string) => void;
  onRemark: (id: string, change: Partial<Remark>) => void;
  onOpen: (id: string) => void;
}

/** One student of the class. The whole line marks absent or present; the button before it opens the remarks. */
export const StudentRow = memo(function StudentRow(props: Props) {
  const { student, feesDue, leave, readOnly, open, isLate, isExcused, remark } = props;
  const { id, name, rollno, username } = student;
  const decided = feesDue ? false : leave;
  const present = decided ?? props.present;
  const still = readOnly || decided !== undefined;
  const noted = isLate || isExcused || remark !== '';
  const fixed = readOnly || feesDue;
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Pressable
          role="button"
          aria-label={`Remark, ${name}`}
          aria-expanded={open}
          onPress={() => props.onOpen(id)}
          style={styles.remark}
        >
          <Icon
            name={noted ? 'comment-alt' : 'comment-alt-o'}
            size={18}
            color={noted || open ? colors.blue : colors.quiet}
          />
        </Pressable>
        <Pressable
          role="switch"
          aria-label={name}
          aria-checked={present}
          aria-disabled={still}
          disabled={still}
          onPress={() => props.onMark(id)}
          style={({ pressed }) => [styles.mark, pressed && { opacity: 0.7 }]}
        >
          <View style={styles.who}>
            <Text kind="strong">{name || username}</Text>
            <Text kind="note" tone="quiet">
              {[rollno, username].filter(Boolean).join(' | ')}
            </Text>
            <Signs {...props} />
          </View>
          <Presence present={present} still={still} />
        </Pressable>
      </View>
      {open && (
        <View style={styles.remarks}>
          <View style={styles.flags}>
            <Flag
              label="Late"
              icon="clock"
              on={isLate}
              disabled={fixed}
              onChange={(on) => props.onRemark(id, { isLate: on })}
            />
            <Flag
              label="Excused"
              icon="sign-out-alt"
              on={isExcused}
              disabled={fixed}
              onChange={(on) => props.onRemark(id, { isExcused: on })}
            />
          </View>
          <TextField
            placeholder="Remark"
            value={remark}
            disabled={readOnly}
            onChange={(text) => props.onRemark(id, { remark: text })}
          />
        </View>
      )}
    </View>
  );
});

const Presence = ({ present, still }: { present: boolean; still: boolean }) => {
  const { text, tint } = present ? tones.green : tones.red;
  return (
    <View style={[styles.presence, { backgroundColor: tint, borderColor: still ? tint : text }]}>
      <Text kind="strong" tone={present ? 'green' : 'red'}>
        {present ? 'Present' : 'Absent'}
      </Text>
    </View>
  );
};

/** What else is known of the student, and what was noted. */
function Signs({ feesDue, leave, scanned, biometric, open, isLate, isExcused, remark }: Props) {
  const signs = [
    scanned && <Status key="code" word="QR" icon="qrcode" tone="green" />,
    biometric && <Status key="device" word="Biometric" icon="fingerprint" tone="green" />,
    leave !== undefined && (
      <Status key="leave" word={`Leave ${leave ? 'P' : 'A'}`} icon="user-slash" tone="amber" />
    ),
    feesDue && <Status key="fees" word="Fees due" icon="rupee-sign" tone="red" />,
    !open && isLate && <Status key="late" word="Late" icon="clock" tone="blue" />,
    !open && isExcused && <Status key="excused" word="Excused" icon="sign-out-alt" tone="blue" />,
  ].filter(Boolean);
  return (
    <>
      {signs.length > 0 && <View style={styles.signs}>{signs}</View>}
      {!open && remark !== '' && (
        <Text kind="note" tone="blue">
          {remark}
        </Text>
      )}
    </>
  );
}

interface FlagProps {
  label: string;
  icon: string;
  on: boolean;
  disabled: boolean;
  onChange: (on: boolean) => void;
}

const Flag = ({ label, icon, on, disabled, onChange }: FlagProps) => (
  <Pressable
    role="checkbox"
    aria-label={label}
    aria-checked={on}
    aria-disabled={disabled}
    disabled={disabled}
    onPress={() => onChange(!on)}
    style={[styles.flag, on && styles.flagOn, disabled && { opacity: 0.5 }]}
  >
    <Icon name={on ? 'check' : icon} size={16} color={on ? colors.blue : colors.quiet} />
    <Text tone={on ? 'blue' : 'plain'}>{label}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  card: {
    backgroundColor: colors.card,
    borderColor: colors.line,
    borderWidth: 1,
    borderRadius: corners.control,
  },
  line: { flexDirection: 'row', alignItems: 'stretch' },
  remark: { width: touchSize, alignItems: 'center', justifyContent: 'center' },
  mark: {
    flex: 1,
    minHeight: 64,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    gap: space.small,
    paddingVertical: space.small,
    paddingRight: space.medium,
  },
  // With large letters the mark goes below the name.
  who: { flex: 1, minWidth: 96, gap: 2 },
  signs: { flexDirection: 'row', flexWrap: 'wrap', gap: space.tiny },
  presence: {
    minWidth: 84,
    minHeight: 36,
    paddingHorizontal: space.small,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: corners.control,
  },
  remarks: { gap: space.small, padding: space.medium, paddingTop: 0 },
  flags: { flexDirection: 'row', gap: space.small },
  flag: {
    flex: 1,
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: corners.control,
  },
  flagOn: { borderColor: colors.blue, backgroundColor: colors.blueTint },
});
