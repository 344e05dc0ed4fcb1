import { useLoad } from '@/api';
import { useAccount } from '@/storage';
import { type AttendanceStudent, type Class, studentsChosen } from '../model/attendance';
import { isBlocked, type SessionEditParams } from '../model/sessionRules';
import { getSessionRecord } from '../requests';
import { getBiometric, getClassList, getFeesDue, getLeaves, getScanned } from './requests';

type Opened = Pick<SessionEditParams, 'item' | 'configurationRule'>;

/** What else is known of who was there. A source that fails counts as knowing nothing. */
export function useSources({ item, configurationRule }: Opened, students: AttendanceStudent[] = []) {
  const account = useAccount();
  const ids = students.map(({ id }) => id);
  const when = ids.length > 0;
  const feesCount = isBlocked(configurationRule, 'block_attendance_fees_due');
  const fees = useLoad({ ...getFeesDue(account, ids), when: when && feesCount });
  const leaves = useLoad({ ...getLeaves(account, item, ids), when });
  const biometric = useLoad({ ...getBiometric(account, item, ids), when });
  const scanned = useLoad({ ...getScanned(account, item, ids), when });
  return {
    sources: {
      feesDue: (feesCount && fees.value) || [],
      leaves: leaves.value ?? {},
      biometric: biometric.value ?? [],
      scanned: scanned.value ?? [],
    },
    /** Whether those that decide over a mark still have to answer. */
    asking: fees.asking || leaves.asking,
    askingDevice: biometric.asking,
  };
}

/** A session's fresh record and its class. */
export function useClass(opened: Opened) {
  const account = useAccount();
  const { item } = opened;
  const record = useLoad(getSessionRecord(account, item));
  const list = useLoad(getClassList(account, item.course));
  const students = record.value && list.value && studentsChosen(list.value, record.value.selectedStudents);
  const { sources, asking } = useSources(opened, students);
  return {
    record: record.value,
    /** Nothing while the record or the students are missing. */
    known: students && ({ students, sources } satisfies Class),
    /** Whether the marks can't be judged yet. */
    asking,
    loading: record.loading || list.loading,
    retry: () => void Promise.all([record.refresh(), list.refresh()]),
  };
}
