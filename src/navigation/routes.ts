import type { ComponentType, ReactNode } from 'react';
import type { IconName } from '@/components';

// Each feature adds its routes and their parameters to this list beside its own route table.
declare global {
  namespace ReactNavigation {
    interface RootParamList {}
  }
}

export type RouteParams = ReactNavigation.RootParamList;
export type RouteName = keyof RouteParams & string;

/** Loads a screen's code the first time that it is opened. */
export type LoadScreen = () => Promise<{ default: ComponentType }>;

export interface Header {
  /** Drawn at the right end of the header. */
  right?: () => ReactNode;
  bell?: boolean;
  /** False for a page that isn't about the learner: a parent needn't read there which child it shows. */
  ofLearner?: boolean;
}

export interface Tab extends Header {
  name: string;
  label: string;
  icon: IconName;
  load: LoadScreen;
  /** The header's title; without one the label stands there. */
  title?: string;
}

export interface Route extends Header {
  name: RouteName;
  load?: LoadScreen;
  /** A screen that must be there without a connection or at once comes with the application itself. */
  screen?: ComponentType;
  /** Without a title the screen draws its own head. */
  title?: string;
  /** Names of the tabs inside this screen, so that they can be opened by name. */
  tabs?: readonly string[];
  /** Whether back leaves the screen; true unless said otherwise. */
  canGoBack?: boolean;
}
