import type { Catalogue } from '../contract';

/** Grievances and their answers. */
export const grievances: Catalogue = {
  'api-app/grievance/grievance.php': {
    addMyGrievance: {
      faculty: `
        description, subject, grievanceDate, source=faculty_account, userId, instituteId, academicYear,
        InputUserId, InputUserRole, deviceId, apiName=addMyGrievance, file[]: file`,
    },
    getMyGrievances: {
      faculty: `
        instituteId, status=Pending,In Progress,Closed|Closed|In Progress|Pending, subject, userId,
        source=faculty_account, page_index=1, limit=10, InputUserId, InputUserRole, deviceId,
        apiName=getMyGrievances`,
    },
    addMyGrievanceFeedback: { faculty: 'instituteId, userId, grievanceId, feedback' },
    grievance_getAccessDetails: {
      faculty: `
        iid, facultyId, InputUserId, InputUserRole, deviceId, apiName=grievance_getAccessDetails`,
    },
    getGrievancesCount: {
      faculty: `
        institute_id, employeeId, InputUserId, InputUserRole, deviceId, apiName=getGrievancesCount`,
    },
    getApprovedGrievances: {
      faculty: `
        institute_id, status=2,3,4|2|3|4, page_index, startDate, endDate, employeeId, limit=10,
        InputUserId, InputUserRole, deviceId, apiName=getApprovedGrievances`,
    },
    getNewGrievances: {
      faculty: `
        institute_id, page_index, limit=10, InputUserId, InputUserRole, deviceId,
        apiName=getNewGrievances`,
    },
    updateGrievanceStatus: {
      faculty: [
        'unique_id, status=2|1, institute_id, facultyId: number',
        'unique_id, status=3|4, institute_id, remark, facultyId: number',
      ],
    },
    assignCommiteeToGrievance: {
      faculty: 'institute_id, unique_id, updatestatus=true|false, committee_ids: text',
    },
  },
};
