import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import type { UserCategoryAccess } from './access/requests';
import type { NoticeItem } from './notice';
import type { NoticeCategory } from './requests';

interface OneNotice {
  noticeId: Id;
  /** As the list knows it. */
  notice?: Partial<NoticeItem>;
  /** Opened by who posted it. */
  admin?: boolean;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      NoticeDashboardScreen: object | undefined;
      NoticeDashboardLearnerScreen: object | undefined;
      ParentNotice: object | undefined;
      viewnotice: OneNotice;
      NoticeDetails: OneNotice;
      facultyNotices: undefined;
      addNewNotice: undefined;
      editBasicDetails: { notice: NoticeItem };
      grantaccess: undefined;
      addNewCategory: undefined;
      viewcategory: { category: NoticeCategory };
      viewUserDetails: { userDetails: UserCategoryAccess };
      editAssignees: { noticeId: Id; departments?: Id[] };
    }
  }
}

const board = () => import('./board/NoticeContainer');
const page = () => import('./page/ViewNotice');

export const noticeRoutes: Route[] = [
  { name: 'NoticeDashboardScreen', title: 'Notices', load: board },
  { name: 'NoticeDashboardLearnerScreen', title: 'Notices', load: board },
  { name: 'ParentNotice', title: 'Notices', load: board },
  { name: 'viewnotice', title: 'Notice', load: page },
  { name: 'NoticeDetails', title: 'Notice', load: page },
  { name: 'facultyNotices', title: 'My Notices', load: () => import('./posting/FacultyNotices') },
  { name: 'addNewNotice', title: 'Post Notice', load: () => import('./posting/NewNotice') },
  {
    name: 'editBasicDetails',
    title: 'Edit Notice Details',
    load: () => import('./posting/EditBasicNoticeDetails'),
  },
  {
    name: 'grantaccess',
    title: 'Department Wise Access',
    load: () => import('./access/GrantAccess'),
    tabs: ['categoryaccess', 'usersacess'],
  },
  { name: 'addNewCategory', title: 'Add Category', load: () => import('./access/AddNewCategory') },
  { name: 'viewcategory', title: 'Category', load: () => import('./access/ViewCategory') },
  { name: 'viewUserDetails', title: 'User', load: () => import('./access/ViewUserDetails') },
  { name: 'editAssignees', title: 'Edit Assignees', load: () => import('./posting/AssigneeList') },
];
