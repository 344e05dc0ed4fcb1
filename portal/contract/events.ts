import type { Catalogue } from '../contract';

/** Events, their participants, payments and certificates. */
export const events: Catalogue = {
  'api-app/event/EventCategory/eventCategory.php': {
    GetEventCategoryManagementGrantAccess: {
      everyone: 'iid, pageIndex=, limitPerPage=, filterCategoryName=',
    },
    getEventUserAssignedCategoryApproverList: { faculty: 'iid, userId' },
  },
  'api-app/event/event.php': {
    GetEventsPaymentGatewayAccountList: { 'learner, faculty': 'iid, status=active' },
    eventCCAvenueGetEncodedRequest: {
      learner: 'iid, userRole=student, gateway_id, amount',
      faculty: 'iid, userRole=faculty, gateway_id, amount',
    },
    eventOpenPaymentGateway: {
      learner: 'iid, userId, userRole=student, gateway, gateWayId, amount',
      faculty: 'iid, userId, userRole=faculty, gateway, gateWayId, amount',
    },
    eventAddTransactionHistory: {
      learner: `
        institute_id, order_id, userRole=student, userId, participant, eventId, amount, gateway_source,
        selectedGateWayId: number, openPaymentGatewayOrOrderIdResponse: record, source: version`,
      faculty: `
        institute_id, order_id, userRole=faculty, userId, participant, eventId, amount, gateway_source,
        selectedGateWayId: number, openPaymentGatewayOrOrderIdResponse: record, source: version`,
    },
    eventCheckTransactionStatus: {
      learner: `
        gatewayName, order_id, institute_id, transactionHistoryId, eventId, participantId,
        userRole=student, thirdPartyResponse?`,
      faculty: `
        gatewayName, order_id, institute_id, transactionHistoryId, eventId, participantId,
        userRole=faculty, thirdPartyResponse?`,
    },
    eventGetPaymentTransactionLogs: {
      learner: `
        iidArray: list, institute_id, filter_status=, filter_from_date=, filter_to_date=, erpId, event_id,
        page_index=0, limit=10`,
      faculty: `
        iidArray: list, institute_id, filter_status=, filter_from_date=, filter_to_date=, erpId, event_id,
        page_index=1, limit=10`,
    },
  },
  'api-app/event/eventsCustomReceipt/eventsCustomReceiptDesign.php': {
    eventsGetIndividualCollectionDetails: {
      learner: `
        iid, iidArray: list, eventId, configurationKey=event_payment_receipt_html_Student, userId,
        userRole=student`,
      faculty: `
        iid, eventId, configurationKey=event_payment_receipt_html_Faculty, userId, userRole=faculty`,
    },
  },
  'api-app/event/postEvent.php': {
    getEventDashboardList: {
      learner: `
        iid, pageIndex=1, limitPerPage=2, today: false, upcoming: false, searchTitle=, eventCategory=,
        eventType=, fromDate=, toDate=, postedBy=`,
      'learner, parent': [
        `
          iid, pageIndex=1, limitPerPage=3, searchTitle=, eventCategory=, eventType=, today: flag,
          upcoming: flag, fromDate: text, toDate: text, role=student, userId, postedBy=,
          InputUserRole=learner`,
        `
          iid, pageIndex: number, limitPerPage=20, searchTitle, eventCategory,
          eventType=|CoCurricular|Curricular|Extracurricular, today: flag, upcoming: flag, fromDate: text,
          toDate: text, role=student, userId, postedBy=, Payment, InputUserRole=learner`,
      ],
      faculty: [
        `
          iid, pageIndex=1, limitPerPage=3, searchTitle=, eventCategory=, eventType=, today: flag,
          upcoming: flag, fromDate: text, toDate: text, role=employee, userId, postedBy=,
          InputUserRole=instructor`,
        `
          iid, pageIndex: number, limitPerPage=10, searchTitle, eventCategory,
          eventType=|CoCurricular|Curricular|Extracurricular, today: flag, upcoming: flag, fromDate: text,
          toDate: text, role=employee, userId, postedBy=, Payment, InputUserRole=instructor`,
      ],
    },
    getRegisteredEventList: {
      'learner, parent': [
        `
          iid, pageIndex=1, limitPerPage=3, searchTitle=, eventCategory=, eventType=, today: false,
          upcoming: false, fromDate=, toDate=, facultyId, InputUserRole=learner`,
        `
          iid, pageIndex: number, limitPerPage=20, searchTitle, eventCategory,
          eventType=|CoCurricular|Curricular|Extracurricular, today: false, upcoming: false,
          fromDate: text, toDate: text, facultyId, Payment, InputUserRole=learner`,
      ],
      faculty: [
        `
          iid, pageIndex=1, limitPerPage=3, searchTitle=, eventCategory=, eventType=, today: false,
          upcoming: false, fromDate=, toDate=, facultyId, InputUserRole=instructor`,
        `
          iid, pageIndex: number, limitPerPage=10, searchTitle, eventCategory,
          eventType=|CoCurricular|Curricular|Extracurricular, today: false, upcoming: false,
          fromDate: text, toDate: text, facultyId, Payment, InputUserRole=instructor`,
      ],
    },
  },
  'api-app/eventPost/eventPost.php': {
    eventDetailGetParticipantList: {
      'learner, parent': 'iidArray: list, event_id, userId, userRole=student',
      faculty: 'iidArray: list, event_id, userId, userRole=employee|faculty',
    },
    getEventIndividualEventDetails: {
      'learner, parent': `
        iid, eventId, facultyId, InputUserId, InputUserRole=learner, getTransactionCount=yes,
        showCertificateTrue=yes`,
      faculty: `
        iid, eventId, facultyId, InputUserId, InputUserRole=instructor, getTransactionCount=yes,
        showCertificateTrue=yes`,
    },
    eventAddParticipantList: {
      learner: `
        iid, event_id, userIdArray: list, user_role=student, added_by, academicYear,
        custom_field_response: record, custom_field_attachment: record, amount, payment_status=, sid,
        groupId, *: file`,
      faculty: `
        iid, event_id, userIdArray: list, user_role=employee, added_by, academicYear,
        custom_field_response: record, custom_field_attachment: record, amount, payment_status=pending,
        sid, *: file`,
    },
    eventGetIndividualParticipantDetails: {
      'learner, faculty': `
        iid, iidArray: list, event_id, participant_id, eventIdArray: [], getTicketHTML: true`,
      everyone: 'iid, iidArray: list, event_id, participant_id, eventIdArray: [], institueDetails: true',
    },
    eventAddUpdateParticipantAttendanceStatus: {
      faculty: `
        iid, iidArray: list, eventId, giveUserData=yes, attendance=present, allowOnceAttwndance=yes,
        markedBy, userDetails: list, sloatId, customeId: text`,
    },
    eventGetCertificateDesign: {
      'learner, parent': 'iid, event_id, page_index=1, limit=10, searchtitle=, searchrole=student',
      faculty: `
        iid, iidArray: list, event_id, page_index=1, limit=10, searchtitle=, searchrole=employee`,
    },
  },
  'api-app/instructor/events.php': {
    getEventsListToDisplay: { 'learner, faculty': 'iid, offset: number, limit=25' },
    getIndividualEventDetails: { faculty: 'event_id' },
    postEvent: {
      faculty: `
        type=|Extracurricular|Curricular|CoCurricular, category, title, description, eventDate,
        feestructure=free|paid, eventAmount, location, tandc, coordinatorName: json,
        coordinatorNumber: json, coordinatorEmail: json, coordinatorCommittee: json,
        academicYear: text, allowRegistration=, accomodation, publicDate=, publicTime=,
        PublicDate=, PublicTime=, streamId?, facultyId, extension, file, otherImages: text,
        timingData: json, instituteId`,
    },
    DeleteEvent: { faculty: 'streamid, acyid, eventid, bannerImage: base64, facultyId, iid' },
    DeleteEventDateTime: { faculty: 'datetimeUid, EventId' },
    DeleteEventTitleImage: { faculty: 'EventId, sid, acyr, BannerImage: base64' },
    DeleteEventOtherImage: { faculty: 'EventId, sid, otherImage: base64' },
    updateEventDetails: {
      faculty: `
        type, category, title, description, eventDate, feestructure=free|paid, eventAmount, location,
        tandc, coordinatorName: json, coordinatorNumber: json, coordinatorEmail: json,
        coordinatorCommittee: json, academicYear, allowRegistration=, accomodation, publicDate=,
        publicTime=, streamId, facultyId, extension, file, otherImages: text, timingData: json,
        instituteId, eventId`,
    },
    GetAttendeesDetails: { faculty: 'iid, acyid, eventid' },
    GetEventAttendeesList: { faculty: 'uniqueid, sid, eventid, groupid' },
    UpdateEventAttendeesGroupwise: { faculty: 'uniqueid, sid, eventid, removedattendee: text' },
    DeleteEventAttendeesGroup: { faculty: 'uniqueid, sid, eventid' },
    getSubjectwisestudentList: { faculty: 'iid, acayr' },
    getStudentList: { faculty: 'iid, acayr, sid, groupid' },
    getParentList: { faculty: 'iid, acayr, sid, groupid' },
    submitEventAttendeeData: {
      faculty: 'iid, acayear, role=student|parent|teaching|nonteaching, eventid, AttendeeData: json',
    },
    getStreamwiseTeachingList: { faculty: 'sid' },
    getStreamwiseNonTeachingList: { faculty: 'sid' },
    getLearnerEvents: { faculty: 'studentid, institute_id' },
  },
};
