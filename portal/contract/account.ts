import { type Catalogue, fields, fieldsWithIdentity, withoutIdentity } from '../contract';

/** Sign-in, tokens, notifications, profiles and what an account may do. */
export const account: Catalogue = {
  'api-app/accessRequest/accessRequest.php': {
    getManagementModuleWiseAccessList: {
      'learner, parent': 'iid, moduleNameArray: ["academic_planning"]',
      faculty: 'iid, moduleNameArray: ["leave_management"], facilityArray?: ["Use new leave type"]',
    },
    sendAccessRequestMail: {
      faculty: `
        institute_id, user_id, moduleName=Notice Board, module_ID=42,
        request_string=manage_notice|manage_notice_category,
        request_for=Notice Management|Category Management`,
    },
  },
  'api-app/facultyProfile/facultyProfile.php': {
    facultyProfile_getBasicDetails: { faculty: 'instituteId, uniqueId' },
  },
  'api-app/learner/generic_api.php': {
    getUserAccesibility: { learner: fieldsWithIdentity('studentId') },
    GetLearnerGroupBatchDetails: {
      'learner, parent': 'iid, userId, userRole=learner, AcademicYear',
      faculty: 'userId, userRole=learner, AcademicYear: number',
    },
    updatePassword: {
      learner: 'instituteId, student_id, existing_password, new_password, confirm_password',
    },
    checkProfilePictureUpdatePermission: {
      learner: 'instituteId, stream_id?, group_id?, academic_year',
    },
    updateProfileImage: { learner: 'username, Updated_profile_pic, instituteId, student_id' },
    updateStudentInformation: {
      learner: `
        username, firstName, lastName, student_mobile_number, student_email_id, student_dob,
        student_password`,
    },
    getLearnersAssignedBatches: { 'learner, parent': fields('studentid, acayr') },
    getLearnerAcayrStreamGroupList: {
      parent: fieldsWithIdentity('studentid, acayr, iid'),
      learner: fields('studentid, acayr, iid'),
    },
  },
  'api-app/login.php': {
    userLogin: { anybody: withoutIdentity('username, password') },
    loginWithOtherSources: { anybody: withoutIdentity('provider=google|apple, email, idToken') },
    updateUserAppId: { everyone: withoutIdentity('iid, username, appId?') },
  },
  'api-app/mobileAppRatingsManagement/mobileAppRatingsManagement.php': {
    getUserRatingStatus: {
      learner: 'institute_id, userId, userRole=student',
      faculty: 'institute_id, userId, userRole=faculty',
      parent: 'institute_id, userId, userRole=parent',
    },
    addUserRatings: {
      learner: `
        institute_id, userId, userRole=student, feedback, ratings=0, status=yes|no, versionNumber: version,
        ERPId`,
      faculty: `
        institute_id, userId, userRole=faculty, feedback, ratings=0, status=yes|no, versionNumber: version,
        ERPId`,
      parent: `
        institute_id, userId, userRole=parent, feedback, ratings=0, status=yes|no, versionNumber: version,
        ERPId`,
    },
  },
  'api-app/parent/mobileApp.php': {
    getStudentDetailsBasedOnParentId: { parent: 'parentUid, iid' },
    getParentAppDashboardCount: { parent: 'iid, studentId, parentId' },
  },
  'api-app/parent/parentdetails.php': {
    getParentKidsProfile: { parent: 'parent_id, parent_email' },
  },
  'api-app/personalise/personalise.php': {
    UpdateFacultyProfilePhoto: { faculty: 'faculty_id, iid, profilePhoto: file' },
  },
  'api-app/summary/summaryModuleBookmark.php': {
    summary_getTotalModuleList: { faculty: 'iid, facultyId, userId' },
  },
  'api-app/tokenmanagement.php': {
    GenerateAccessToken: {
      'learner, faculty': withoutIdentity('source=app, uid, email, role'),
      parent: withoutIdentity('source=app, uid, email, role=parent'),
    },
  },
  'api-app/webNotification/webNotification.php': {
    webNotificationGetNotification: {
      faculty: [
        'iid, userId, userRole=instructor, offset=0, limit=100',
        'iid, userId, userRole=teaching, offset, limit=10',
      ],
      learner: [
        'iid, userId, userRole=learner, offset=0, limit=100',
        'iid, userId, userRole=learner, offset, limit=10',
      ],
      parent: [
        'iid, userId, userRole=parent, offset=0, limit=100',
        'iid, userId, userRole=parent, offset, limit=10',
      ],
    },
    webNotificationUpdateNotification: { everyone: 'iid, userId, uniqueId' },
  },
  'app/faculty/UpdateFacultyDetails.php': {
    '': {
      faculty: [
        fieldsWithIdentity(`
          username, faculty_fname, faculty_lname, faculty_mobile_number, faculty_email_id, dob`),
        fieldsWithIdentity('username, image'),
      ],
    },
  },
  'app/version.php': {
    microsoftclearityconfiguration: { everyone: '' },
    appupdatewithmessage: { everyone: fields('') },
    userFeedback: { learner: '' },
  },
};
