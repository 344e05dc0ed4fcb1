import { CommonServerAPI, type Reply, useLoad } from '@/api';
import type { Option } from '@/components';
import { useStored } from '@/storage';

/** The years that the answer both orders and describes. */
export function yearOptions({ status, data, sortedIdArray }: Reply): Option<string>[] {
  if (status !== 'success') return [];
  const ids: string[] = (sortedIdArray ?? []).map(String);
  return ids.filter((id) => data?.[id]).map((id) => ({ value: id, label: data[id].year_text }));
}

/** The academic years of the member's institute. */
export function useAcademicYears() {
  const iid = useStored().facultyData?.instituteId;
  return useLoad({
    name: 'GetAcademicYearListObject',
    ask: () =>
      CommonServerAPI.makeApiCall('api-app/admission/streamManagement.php', 'GetAcademicYearListObject', {
        iid,
      }),
    read: yearOptions,
    onReturn: false,
  });
}
