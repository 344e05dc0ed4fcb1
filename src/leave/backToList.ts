import { closeScreen, goToTab, type RouteName } from '@/navigation';

const lists = {
  LeaveScreen: 'LeaveAccountNavigator',
  RegularizationScreen: 'LeaveAccountNavigator',
  TeamLeave: 'LeaveTeamNavigator',
  TeamRegularization: 'LeaveTeamNavigator',
} as const;

const pages: RouteName[] = [
  'EditLeaveScreen',
  'LeaveApplyScreen',
  'LeaveViewScreen',
  'TeamLeaveView',
  'EditRegularization',
  'RegularizationApplyScreen',
  'RegularizationViewScreen',
  'TeamRegularizationViewScreen',
];

/** Leaves a page whose work is done. One that a message has opened, without any list below it, is closed too. */
export async function backToList(screen: keyof typeof lists) {
  await goToTab(lists[screen], { screen });
  for (const page of pages) closeScreen(page);
}
