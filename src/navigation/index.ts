export { BottomTabs } from './BottomTabs';
export { clearFlags, type Flags, setFlags, takeFlag } from './flags';
export { type Errors, useForm } from './forms/useForm';
export { useKeptForm } from './forms/useKeptForm';
export { useSaving } from './forms/useSaving';
export {
  closeScreen,
  go,
  goBack,
  goToTab,
  isOpen,
  knowRoutes,
  navigationRef,
  onNavigationReady,
  openAnew,
  preload,
  replaceScreen,
  resetTo,
} from './go';
export { Bell, knowBell } from './headerEnd';
export { homeRoutes } from './homeRoutes';
export { MainStack } from './MainStack';
export type { LoadScreen, Route, RouteName, RouteParams, Tab } from './routes';
export { TopTabs } from './TopTabs';
export { untilClosed } from './untilClosed';
export { mayClose, useLeaveQuestion } from './useLeaveQuestion';
export { useParams } from './useParams';
export {
  useNeedsNoSession,
  useSomethingNeedsNoSession,
  useSomethingStays,
  useStaysInView,
} from './useStaysInView';
