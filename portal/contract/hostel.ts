import type { Catalogue } from '../contract';

/** Hostel rooms, gate passes and attendance. */
export const hostel: Catalogue = {
  'api-app/hostelManagement/hostelAttendanceTimeSlot.php': {
    hostel_scanQrToMarkAttendance: {
      learner: `
        iid, occupantId, occupant_role=student, qrCodeId, selectedDate,
        apiName=hostel_scanQrToMarkAttendance, moduleName=hostel`,
    },
    hostel_getTimeSlotAttendanceStatus: {
      faculty: `
        iid, fromDate, toDate, pageIndex, limitPerPage=10, host, moduleName=hostel, InputUserId,
        InputUserRole, deviceId?, apiName=hostel_getTimeSlotAttendanceStatus`,
    },
    hostel_getAttendanceTimeSlot: {
      faculty: `
        iid, selectedDate, moduleName=hostel, InputUserId, InputUserRole, deviceId?,
        apiName=hostel_getAttendanceTimeSlot`,
    },
    hostel_getSlotWiseBuildingWiseStudentAttendance: {
      faculty: `
        iid, pageIndex, limitPerPage=10, slotId, selectedDate, instituteFilter: list,
        occupantRoleFilter=|student|employee, genderFilter, buildingNameFilter, floorNameFilter, userId,
        applicableFor=hostel, iidArray: list, moduleName=hostel, InputUserId, InputUserRole, deviceId?,
        apiName=hostel_getSlotWiseBuildingWiseStudentAttendance`,
    },
    hostel_markManualAttendance: {
      faculty: [
        `
          iid, buildingId, roomId, occupantId, facultyId, slotId, selectedDate, occupant_role, host,
          moduleName=hostel, InputUserId, InputUserRole, deviceId?, apiName=hostel_markManualAttendance`,
        `
          iid, buildingId, roomId, occupantId, facultyId, slotId, selectedDate, occupant_role,
          flag=update, unique_id?, moduleName=hostel, InputUserId, InputUserRole, deviceId?,
          apiName=hostel_markManualAttendance`,
      ],
    },
    hostel_InsertQrCode: {
      faculty: `
        iid, slotId, addedBy, moduleName=hostel, InputUserId, InputUserRole, deviceId?,
        apiName=hostel_InsertQrCode`,
    },
  },
  'api-app/hostelManagement/hostelBiometricAttendance.php': {
    hostel_getBiometricLogsForTheDay: {
      parent: `
        iid, startDate, endDate, role=parent, pageIndex: number, limit=10, filter=hostel|mess,
        moduleName=hostel, InputUserId, InputUserRole=student, user_role=student, user_id`,
    },
  },
  'api-app/hostelManagement/hostelBuilding.php': {
    getHostelBuildingList: {
      faculty: `
        iid, pageIndex=all, limitPerPage=all, host, moduleName=hostel, InputUserId, InputUserRole,
        deviceId?, apiName=getHostelBuildingList`,
    },
  },
  'api-app/hostelManagement/hostelGatePassReasons.php': {
    GetHostelGatePassReasonsList: { 'learner, faculty': 'iid, pageIndex=1, limitPerPage=100' },
  },
  'api-app/hostelManagement/hostelGatePassRequest.php': {
    getHostelGatePassRequestList: {
      'learner, parent': 'iid, pageIndex, limitPerPage=10, studentUserId, from_date, to_date',
      faculty: 'iid, pageIndex, limitPerPage=10, facultyId, from_date, to_date',
    },
    addHostelGatePassRequest: {
      learner: `
        iid, studentUserId, from_date, to_date, in_time, out_time, selectedReason, added_by,
        delete_status=active, status=pending, source=student, remarks`,
      faculty: `
        iid, studentUserId, studentErpId, from_date, to_date, in_time, out_time, selectedReason, added_by,
        delete_status=active, status=pending, moduleName=hostel, InputUserId, InputUserRole=instructor,
        remarks`,
    },
    updateHostelGatePassStatus: {
      faculty: `
        iid, studentId, gatePassId, action=Approve|Decline, remarks, approverId, approverRole=Employee`,
      parent: `
        iid, studentId, gatePassId, action=Approve|Decline, remarks, approverId, approverRole=Parent`,
    },
    hostel_scanQrToMarkIntime: {
      faculty: 'occupantId: text, added_by, gatePassRequestId: text, custom_id: text, institute_id',
    },
  },
  'api-app/hostelManagement/hostelGrantAccess.php': {
    getHostelUserAccess: { faculty: 'institute_id: text, facultyId' },
  },
  'api-app/hostelManagement/hostelMessPackage.php': {
    getHostelMessPackageList: { 'learner, faculty': 'iid, pageIndex=1, limitPerPage=100' },
  },
  'api-app/hostelManagement/hostelRoomRequest.php': {
    getHostelRoomRequestList: {
      'learner, parent': 'iid, user_id, pageIndex=1, limitPerPage=10',
      faculty: `
        iid, user_id, pageIndex=1, limitPerPage=10, moduleName=hostel, InputUserId,
        InputUserRole=instructor, apiName=getHostelRoomRequestList`,
    },
    getHostelIndividualRoomRequest: { everyone: 'iid, requestId' },
    addHostelRoomRequest: {
      learner: `
        iid, user_id, user_role=student, request_aca_yr: text, room_type, added_by, mess_package_id`,
      faculty: `
        iid, user_id, user_role=employee, request_aca_yr: text, room_type, added_by, mess_package_id`,
    },
    deleteHostelRoomRequest: {
      learner: 'iid, deleted_by, unique_id',
      faculty: 'iid, deleted_by, unique_id, moduleName=hostel, InputUserId, InputUserRole=instructor',
    },
  },
  'api-app/hostelManagement/hostelRoomType.php': {
    getHostelRoomTypeList: { 'learner, faculty': 'iid, pageIndex=all, limitPerPage=100' },
  },
  'api-app/hostelManagement/reports/reports.php': {
    getHostelOccupantsNamesForSearch: {
      faculty: `
        iid, pageIndex=1, limitPerPage=10, search, moduleName=hostel, InputUserId, InputUserRole,
        deviceId?, apiName=getHostelOccupantsNamesForSearch`,
    },
    getHostelLinkedInstuteNames: {
      faculty: `
        iid, moduleName=hostel, InputUserId, InputUserRole, deviceId?,
        apiName=getHostelLinkedInstuteNames`,
    },
  },
};
