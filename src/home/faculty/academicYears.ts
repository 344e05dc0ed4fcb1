import { CommonServerAPI, useLoad } from '@/api';
import { useStored } from '@/storage';
import { readYears } from '../settings/years';

/** The academic years of the member's institute. */
export function useAcademicYears() {
  const iid = useStored().facultyData?.instituteId;
  return useLoad({
    name: 'GetAcademicYearListObject',
    ask: () =>
      CommonServerAPI.makeApiCall('api-app/admission/streamManagement.php', 'GetAcademicYearListObject', {
        iid,
      }),
    read: readYears,
    onReturn: false,
  });
}
