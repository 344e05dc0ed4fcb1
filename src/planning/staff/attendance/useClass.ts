import { type ToLoad, useLoad } from '@/api';
import { useAccount } from '@/storage';
import type { Class } from '../model/attendance';
import { isBlocked, type SessionEditParams } from '../model/sessionRules';
import type { SessionRecord } from '../model/sessions';
import { type AttendanceStudent, studentsChosen } from '../model/students';
import { getBiometric, getFeesDue, getLeaves, getScanned } from './requests';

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
  return {
    sources: {
      feesDue: (feesCount && fees.value) || [],
      leaves: leaves.value ?? {},
      biometric: biometric.value ?? [],
    },
    /** Whether those that decide over a mark still have to answer. */
    asking: fees.asking || leaves.asking,
    askingDevice: biometric.asking,
  };
}

/** The students for whom a session is, with what is known of them. */
export function useClass(
  opened: Opened,
  record: SessionRecord | undefined,
  list: ToLoad<AttendanceStudent[]>,
) {
  const load = useLoad(list);
  const students = record && load.value && studentsChosen(load.value, record.selectedStudents);
  const { sources, asking } = useSources(opened, students);
  const ids = students?.map(({ id }) => id) ?? [];
  const codes = useLoad({ ...getScanned(useAccount(), opened.item, ids), when: ids.length > 0 });
  const scanned = codes.value ?? [];
  return {
    /** Also those for whom the session isn't. */
    everybody: load.value,
    /** Nothing while the record or the students are missing. */
    known: students && ({ students, sources: { ...sources, scanned } } satisfies Class),
    /** Whether the marks can't be judged yet. */
    asking,
    loading: load.loading,
    refresh: load.refresh,
  };
}
