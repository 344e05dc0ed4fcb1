/*
 * Declares the leave pages twice over: as types, with the parameters that each page takes, and as
 * `leaveRoutes`, with title and loader for the navigation. A page that is added, renamed or
 * removed has to be changed in both places under the same name. Several names share one page, such
 * as applying and editing.
 */
import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import type { Regularization } from './records';
import type { Days, PeriodSession } from './rules';

/** From a list or a message, which knows the id alone. */
export interface OpenedLeave {
  leaveDetails: { Uniqueid: Id };
}

interface OpenedRegularization {
  /**
   * The whole record, not the id alone as for a leave: finding a regularization again also takes
   * its `date` and `addedOn`, as `getRegularization` shows.
   */
  regularizationDetails: Regularization;
}

/**
 * Merges into the list of parameters that React Navigation keeps globally, which lets its hooks
 * check names and parameters without a type being passed.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LeaveManagement: object | undefined;
      LeaveApplyScreen: undefined;
      EditLeaveScreen: OpenedLeave;
      LeaveViewScreen: OpenedLeave;
      TeamLeaveView: OpenedLeave;
      SessionDetails: { sessionDetails: PeriodSession[]; period?: Days };
      RegularizationApplyScreen: { screen: 'RegularizationScreen' | 'TeamRegularization' };
      EditRegularization: OpenedRegularization;
      RegularizationViewScreen: OpenedRegularization;
      TeamRegularizationViewScreen: OpenedRegularization;
    }
  }
}

/**
 * The import runs only when the function is called, so a page's code isn't needed at start.
 */
const leaveForm = () => import('./form/LeaveFormPage');
const leavePage = () => import('./request/LeavePage');
const regularizationForm = () => import('./regularization/RegularizationFormPage');
const regularizationPage = () => import('./regularization/RegularizationPage');

export const leaveRoutes: Route[] = [
  {
    name: 'LeaveManagement',
    load: () => import('./LeaveShell'),
    tabs: ['LeaveAccountNavigator1', 'LeaveAccountNavigator', 'LeaveTeamNavigator', 'ResponsibleRequest'],
  },
  { name: 'LeaveApplyScreen', title: 'Apply Leave', load: leaveForm },
  { name: 'EditLeaveScreen', title: 'Edit Leave', load: leaveForm },
  { name: 'LeaveViewScreen', title: 'My Leave', load: leavePage },
  { name: 'TeamLeaveView', title: 'Leave Request', load: leavePage },
  { name: 'SessionDetails', title: 'Sessions', load: () => import('./form/PeriodSessions') },
  { name: 'RegularizationApplyScreen', title: 'Add Regularization', load: regularizationForm },
  { name: 'EditRegularization', title: 'Edit Regularization', load: regularizationForm },
  { name: 'RegularizationViewScreen', title: 'Regularization', load: regularizationPage },
  { name: 'TeamRegularizationViewScreen', title: 'Regularization Request', load: regularizationPage },
];
