export { BottomTabs } from './BottomTabs';
export { closeScreen, go, goBack, goToTab, preload, replaceScreen, resetTo } from './go';
export type { LoadScreen, Route, RouteName, RouteParams, Tab } from './routes';
export { useLeaveQuestion } from './useLeaveQuestion';
export { useParams } from './useParams';
