import type { Catalogue } from '../contract';

/** Notices, their categories and readers. */
export const notices: Catalogue = {
  'api-app/instructor/noticeboard.php': {
    GetNoticeBoardAccessDetails: { faculty: 'institute_id, user_id, stream_id?' },
    getInstituteStreamList: { faculty: 'iid' },
  },
  'api-app/notice/category.php': {
    GetNoticeBoardCategoryList: {
      'learner, faculty': [
        'iid, offset=0, limit=5, filterCategoryName=, filterStatus=',
        'iid, offset: number, limit=20, filterCategoryName, filterStatus=Active',
      ],
      faculty: [
        'iid, offset=0, limit=5, filterCategoryName=, filterStatus=Active',
        'iid, offset: number, limit=20, filterCategoryName, filterStatus=',
      ],
      parent: 'iid, offset: number, limit=5|20, filterCategoryName, filterStatus=|Active',
    },
    getUserAssignedCategoryStreamList: { faculty: 'institute_id, employee_id, category_id' },
    AddNoticeBoardCategory: {
      faculty: `
        iid, title, series, description, status=Active|Inactive, sidAccessArray?: list, addedby,
        academicYear`,
    },
    getIndividualNoticeCategoryDetails: { faculty: 'iid, categoryId' },
    getIndividualNoticeCategoryAccessDetails: { faculty: 'iid, categoryId' },
    UpdateNoticeBoardCategory: {
      faculty: 'iid, uid, title, description, status=Active|Inactive, last_updated_by',
    },
    DeleteNoticeBoardCategory: { faculty: 'iid, categoryIdArray: list' },
    removeUserCategoryAccess: {
      faculty: [
        `
          iid, institute_id, user_id_array: list, category_id, sid, access_type=postNoticeAccess,
          added_by`,
        'iid, user_id_array: list',
      ],
    },
    assignAccessCategory: { faculty: 'iid, categoryId, userIdSIDObject: record, added_by' },
    getUserManagementlist: { faculty: 'iid, offset: number, limit=20, filter_name' },
    getUserAssignedCategoryList: { faculty: 'institute_id, employee_id, filterCategoryName=' },
  },
  'api-app/notice/notice.php': {
    getNoticeList: {
      learner: [
        `
          institute_id, user_id, page_index=1, limit=2, user_role=student, filter_unread: false,
          filter_bookmark: false, filter_title=, filter_category=, filter_from_date=, filter_to_date=,
          filter_day_type=, filter_added_by=`,
        `
          institute_id, user_id, page_index: number, limit=20, filter_title, filter_category?,
          filter_category_name?, filter_from_date: text, filter_to_date: text, filter_unread: flag,
          filter_bookmark: flag, filter_day_type=|today|week|month, filter_added_by?: list,
          filter_posted_by_id_array: list, isFilterApply: flag, user_role=student|learner`,
      ],
      faculty: `
        institute_id, user_id, page_index: number, limit=20, filter_title, filter_category?,
        filter_category_name?, filter_from_date: text, filter_to_date: text, filter_unread: flag,
        filter_bookmark: flag, filter_day_type=|today|week|month, filter_added_by=,
        filter_posted_by_id_array: list, isFilterApply: flag`,
      parent: `
        institute_id, user_id, page_index: number, limit=20, filter_title, filter_category?,
        filter_category_name?, filter_from_date: text, filter_to_date: text, filter_unread: flag,
        filter_bookmark: flag, filter_day_type=|today|week|month, filter_added_by?: list,
        filter_posted_by_id_array: list, isFilterApply: flag, user_role=student`,
    },
    getNoticeListOnDashBoard: {
      faculty: `
        institute_id, user_id, page_index: number, limit=20, filter_title, filter_category?,
        filter_category_name?, filter_from_date: text, filter_to_date: text, filter_unread: flag,
        filter_bookmark: flag, filter_day_type=|today|week|month, filter_added_by?: list,
        filter_posted_by_id_array: list, isFilterApply: flag, user_role=teaching|nonteaching`,
    },
    bookmarkNotice: { everyone: 'institute_id, notice_id, user_id, bookmark=true|false' },
    getIndividualNoticeDetails: { everyone: 'institute_id, notice_id, user_id' },
    updateNoticeReadStatus: { everyone: 'institute_id, user_id, notice_id' },
    getNoticeAssigneeList: {
      faculty: [
        `
          institute_id, notice_id, page_index=1, limit=10, filter_role=, filter_date=, filter_department=,
          filter_group=, filter_academic_year=, view_read_history: flag`,
        `
          institute_id, notice_id, page_index: number, limit=20, filter_role=, filter_department=,
          filter_group=`,
      ],
    },
    getNoticeAnalytics: { faculty: 'institute_id, notice_id, viewedDay=10' },
    GetNoticeNotificationHistory: { faculty: 'iid, noticeId, pageIndex=1, limit=10' },
    sendNoticeAppNotification: { faculty: 'iid, noticeId, noticeSentBy' },
    postNotice: {
      faculty: `
        institute_id, title, description, category_id, categorySeries?, department_array: list,
        date: text, aca_yr, display_on_website: flag, posted_by, assigneeAcademicYear: record,
        sendNotification=true|false, file[]: file`,
    },
    addNoticeRoleWiseAssignee: {
      faculty: 'institute_id, addedBy, aca_yr, notice_id, assigneeAcademicYear?, assigneeObject: record',
    },
    removeNoticeAssignee: { faculty: 'institute_id, notice_id, assignee_id_array: list' },
    updateNotice: {
      faculty: `
        institute_id, unique_id, title, description, category_id, lastCategory_id, categorySeries=,
        instituteDeptIdArray: list, noticeDateTime: text, department_array: list, aca_yr,
        display_on_website, posted_by, sendNotification: flag, removeAttachmentArray: list, file[]: file`,
    },
    deleteNotice: { faculty: 'institute_id, notice_id_array: list' },
  },
};
