import type { Catalogue } from '../contract';

/** Courses: written, approved, found, studied and tested. */
export const courses: Catalogue = {
  'api-app/lms/lms.php': {
    lms_getInstructorCourseCountsForDashboard: { 'learner, faculty': 'institute_id, faculty_id' },
    lms_getCoursesCount: { faculty: 'institute_id, faculty_id' },
    lms_getMyCoursesList: {
      faculty: `
        institute_id, faculty_id, level=|global|local, status: text,
        course_type=|my courses|collaborative courses, course_tag: text, syllabusIds: list,
        page_index: number, limitPerPage=25`,
    },
    lms_addCourse: { faculty: 'institute_id, sid?, faculty_id, title, description, extension, file' },
    lms_getCourseContentsList: { faculty: 'institute_id, course_id, faculty_id?' },
    lms_addUnitToCourse: { faculty: 'institute_id, course_id, title, description, added_by' },
    lms_updateCourseUnitDetails: {
      faculty: 'institute_id, course_id, title, description, last_updated_by, unit_id',
    },
    lms_deleteCourseUnit: { faculty: 'institute_id, course_id, unit_id' },
    lms_deleteCourseSubUnit: {
      faculty: 'institute_id, course_id, subunit_id, subunit_type=AUDIO-FILE|VIDEO-FILE|FILE|URL|TEST',
    },
    lms_updateCourseApprovalRequest: {
      faculty: `
        institute_id, course_id, user_id,
        action=in-progress|requested-for-approval|approved|requested-for-change, comment, unit_ids: text`,
    },
    lms_addAudioTypeSubUnit: {
      faculty: `
        institute_id, course_id, title, description, added_by, extension=mp3, subUnitType=audio,
        delay: number, approximateLearningTime: number, file, unit_id`,
    },
    lms_updateAudioTypeSubunitDetails: {
      faculty: `
        institute_id, course_id, title, description, last_updated_by, extension=mp3, delay: number,
        approximateLearningTime: number, file, unit_id, subUnit_id`,
    },
    lms_addVideoTypeSubUnit: {
      faculty: `
        institute_id, course_id, title, description, added_by, extension?, subUnitType=video,
        delay: number, approximateLearningTime: number, file, unit_id`,
    },
    lms_updateVideoTypeSubunitDetails: {
      faculty: `
        institute_id, course_id, title, description, last_updated_by, extension?, delay: number,
        approximateLearningTime: number, file, unit_id, subUnit_id`,
    },
    lms_addFileTypeSubUnit: {
      faculty: `
        institute_id, course_id, title, description, added_by, extension?, subUnitType=file,
        delay: number, file, unit_id`,
    },
    lms_updateFileTypeSubunitDetails: {
      faculty: `
        institute_id, course_id, title, description, last_updated_by, extension?, delay: number, file,
        unit_id, subUnit_id`,
    },
    lms_addURLTypeSubUnit: {
      faculty: `
        institute_id, course_id, title, description, added_by, subUnitType=URL, delay: number, url,
        unit_id`,
    },
    lms_updateURLTypeSubunitDetails: {
      faculty: `
        institute_id, course_id, title, description, last_updated_by, delay: number, url, unit_id,
        subUnit_id`,
    },
    lms_addExamTypeSubUnit: {
      faculty: `
        institute_id, course_id, title, description, faculty_id, delay: number, unit_id,
        marksAndDuration: text`,
    },
    lms_updateExamTypeSubUnitDetails: {
      faculty: `
        institute_id, course_id, title, description, faculty_id, delay: number, unit_id, subUnit_id,
        marksAndDuration: text`,
    },
    lms_getTestTypeSubunitDetails: { faculty: 'institute_id, course_id, subunit_id, unit_id' },
    lms_addQuestionToExamTypeSubUnit: {
      faculty: `
        institute_id, course_id, test_id, question_type=singleCorrect|multipleCorrect|trueFalse,
        question_text, question_image, questionImage_extension, explaination_text, explaination_image,
        questionExplainationImage_extension, options_data: list`,
    },
    lms_updateQuestionToExamTypeSubUnit: {
      faculty: `
        institute_id, course_id, test_id, question_id, question_text, question_image,
        questionImage_extension, explaination_text, explaination_image,
        questionExplainationImage_extension, options_data: list`,
    },
    lms_deleteQuestionFromExamTypeSubUnit: { faculty: 'institute_id, course_id, test_id, question_id' },
    lms_removeCourseTestQuestionOptionAttachments: {
      faculty: `
        institute_id, course_id, test_id, question_id, option_id?, attachment,
        attachment_from=question|option, attachment_type=|questionImage|explainationImage`,
    },
    lms_getCourseDetailsToConfigure: { faculty: 'course_id' },
    lms_ConfigureCourse: {
      faculty: `
        institute_id, course_id, updated_by,
        configuration_key=course_title|course_level|course_description|course_thumbnail|course_requirement|courseText_id|course_learning|course_keywords,
        value, extension, file`,
    },
    lms_getCourseContentsListWithLinkedSyllabusDetails: { faculty: 'institute_id, course_id' },
    lms_linkUnitToSyllabus: { faculty: 'institute_id, course_id, unit_id, syllabus_ids: text' },
    lms_unlinkUnitFromSyllabus: { faculty: 'institute_id, course_id, unit_id, syllabus_ids' },
    lms_getCourseDetailsForLearnerToPreview: {
      learner: `
        institute_id, course_id, user_id, user_role=learner, is_instructorDetailsRequired=true,
        isInstituteURLReq=true`,
      'learner, faculty': 'institute_id, course_id, user_id, user_role',
    },
    lms_updateLearnerCourseProgress: {
      learner: 'course_id, content_ids, learner_uid',
      faculty: 'course_id, learner_uid, content_ids: text',
    },
    lms_submitUserTest: {
      'learner, faculty': `
        institute_id, course_id, test_id, learner_unique_id, user_role, test_data: text`,
    },
    lms_getCourseQnADetails: { 'learner, faculty': 'course_id' },
    lms_postCourseQuestionAnswers: {
      learner: 'course_id, comment, parent_uid, learner_unique_id, course_creator_id=, iid',
      faculty: 'course_id, comment, parent_uid, learner_unique_id, course_creator_id',
    },
    lms_updateCourseRating: { 'learner, faculty': 'course_id, learner_uid, rating, learner_comment' },
    lms_getUserTestDetails: {
      'learner, faculty': 'institute_id, course_id, test_id, learner_unique_id, user_role',
    },
    lms_getCourseListByFilterForLearner: {
      'learner, faculty': `
        user_id, user_role, instructor_ids, level=|global|local, syllabus_ids: list,
        status=|completed|in-progress|not-yet-started, offset: number, limit: number, courseTextId,
        coursetags: text, fee_type, institute_id, request_from_dashboard_for_institute_level=true|false,
        request_from_dashboard_for_my_learning_total=true|false`,
    },
    lms_getCustomizedRegistrationFormDetails: { 'learner, faculty': 'institute_id, course_id' },
    lms_assignCourse: {
      'learner, faculty': `
        institute_id, course_id, email_id=, assigned_by=0, enroll_type=self-enrolled, user_ids: list,
        user_role=learner|instructor, stream_id=0, group_id=0, aca_yr=6,
        custom_registration_form_json: text`,
      faculty: `
        institute_id, course_id, email_id=, assigned_by, enroll_type=assigned, user_ids: list,
        user_role=learner|instructor, stream_id, group_id, aca_yr`,
    },
    lms_getCourseApprovalHistoryDetailsList: {
      faculty: `
        institute_idArray: list, status=approved|requested-for-change|requested-for-approval, faculty_id`,
    },
    lms_getCollaborationRequestsListForSenderAdmin: {
      faculty: 'institute_id, status=|approved|declined, page_index=1, limitPerPage=50, faculty_id',
    },
    lms_updateCollaborationRequestStatusByRequesterAdmin: {
      faculty: `
        institute_id, faculty_id, status=approved|declined, comment, collaboration_request_id: text`,
    },
    lms_getCollaborationRequestsListForReceiverAdmin: {
      faculty: 'institute_id, status=|approved|declined, page_index=1, limitPerPage=50, faculty_id',
    },
    lms_updateCollaborationRequestStatusByReceiverAdmin: {
      faculty: `
        institute_id, course_id, faculty_id, status=approved|declined, comment, collaboration_request_id`,
    },
    lms_getCourseDetailsForAdminToPreview: { faculty: 'institute_id, course_id, user_id' },
    lms_getCourseApprovalHistory: { faculty: 'institute_id, course_id, unit_id' },
    lms_getInstructorApproverList: { faculty: 'institute_id, page_index: number, limitPerPage=25' },
    lms_updateCourseApprover: {
      faculty: `
        institute_id, instructor_ids: text, approver_id, updated_by, course_approver_request_id=0`,
    },
    lms_getMyCollaborationRequestsList: { faculty: 'institute_id, sender_id, course_id' },
    lms_verifyCollaborator: { faculty: 'institute_id, email_id, course_id, faculty_id' },
    lms_sendCollaborationRequest: {
      faculty: 'institute_id, sender_id, course_id, sender_comment, receiver_id, receiver_iid',
    },
    lms_getMyCollaborationRequestsListForReceiver: {
      faculty: `
        receiver_institute_id, receiver_id, status=|approved|declined, page_index=1, limitPerPage=50`,
    },
    lms_updateCollaborationRequestStatusByReceiver: {
      faculty: `
        receiver_institute_id, receiver_id, status=Approved|Declined, comment,
        collaboration_request_id: text`,
    },
    lms_updateCustomizedRegistrationFormJson: {
      faculty: 'institute_id, course_id, faculty_id, customForm_json: text',
    },
    lms_getCourseLearnersList: {
      faculty: [
        `
          institute_id, course_id, enrollment_type=self-enrolled, offset: number, limit=25,
          enrollment_scope=institute|global`,
        'institute_id, course_id, enrollment_type=assigned, offset: number, limit=25',
      ],
    },
    lms_updateCourseQuestionAnswers: {
      faculty: 'comment, question_id, learner_unique_id, course_creator_id',
    },
  },
  'api-app/lms/lmsPaymentGateway.php': {
    getOrderIdForLMSCourse: { learner: 'iid' },
    addTransactionHistoryForLMSCourse: {
      learner: `
        institute_id, lms_userCoursesUniqueId, entryFrom=exam_re_attempt, gatewayOrderId, examUniqueId,
        student_id, courseId, userRole=learner, order_id, amount, addedOn`,
    },
    updateTransactionHistoryForLMSCourse: {
      learner: `
        institute_id, unique_id, amount, transaction_id, gateway_response: record,
        transaction_status=success|failed`,
    },
    checkStatusForLMS: { learner: 'institute_id, unique_id' },
    getReceiptDetailsForLMS: { learner: 'institute_id, userId, examUniqueId, userRole=learner' },
  },
  'api-app/lms/lmsReports.php': {
    getLearnerLMSDetails: { faculty: 'studentid, institute_id' },
  },
  'api-app/lms/lmsStudentAccount.php': {
    getTopRankedCourseDetails: { learner: 'instituteId' },
    getAllCourseDetails: {
      learner: `
        limit=25|10, instituteId, page_index: number, syllabusIds: list, selectedCourseId, selectedLevel,
        courseName,
        selectedCategory=|Music|Entertainment|Development|Marketing|Business|IT & Software|Design|Teaching & Academics|Finance & Accounting|Office Productivity|Personal Development|Lifestyle|Photography & Video|Health & Fitness,
        instructorIds: list`,
    },
    getMyCoursesDetails: {
      learner: `
        limit=10, userId, instituteId, page_index: number, selectedStatus=|completed|in-progress,
        courseName, userRole=learner`,
    },
    removeTestUserAnswers: {
      learner: 'learner_unique_id, exam_unique_id, institute_id, course_id, user_id, user_role=learner',
    },
  },
};
