import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import type { EResource } from './eResources/requests';

/** A title of an institute's catalogue. */
export interface OpenedResource {
  resourceData: { uniqueId: Id };
  instituteURL: string;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      LibraryLearnerScreen: object | undefined;
      LibraryManagement: object | undefined;
      LibraryEntryScreen: undefined;
      FacultyLibraryEntryScreen: undefined;
      StudentResourceViewScreen: OpenedResource;
      FacultyResourceViewScreen: OpenedResource;
      StudentIssuedBookList: undefined;
      FacultyIssuedBookList: undefined;
      StudentLibraryRulesScreen: undefined;
      FacultyLibraryRulesScreen: undefined;
      FacultyLibraryDashboard: undefined;
      FacultyEResourceViewScreen: { resourceData: EResource };
      StudentEResourceView: { resourceData: EResource };
      ScannerScreen: { uniqueId: Id };
      FacultyScannedResourceList: { uniqueId: Id; stockVerificationName: string };
    }
  }
}

const entry = () => import('./entry/LibraryEntry');
const resource = () => import('./catalogue/ResourceDetails');
const issued = () => import('./account/IssuedResources');
const rules = () => import('./account/LibraryRules');
const eResource = () => import('./eResources/EResourceView');

export const libraryRoutes: Route[] = [
  {
    name: 'LibraryLearnerScreen',
    load: () => import('./LibraryShell'),
    tabs: [
      'StudentLibraryTabNavigator',
      'StudentEResourceTabNavigator',
      'StudentSearchBookTabNavigator',
      'StudentIssuedBookTabNavigator',
    ],
  },
  {
    name: 'LibraryManagement',
    load: () => import('./LibraryShell'),
    tabs: [
      'EResourceTabNavigator',
      'SearchBookTabNavigator',
      'IssuedBookTabNavigator',
      'FacultyStockVerification',
    ],
  },
  { name: 'LibraryEntryScreen', title: 'Library Entry', load: entry },
  { name: 'FacultyLibraryEntryScreen', title: 'Library Entry', load: entry },
  { name: 'StudentResourceViewScreen', title: 'Resource Details', load: resource },
  { name: 'FacultyResourceViewScreen', title: 'Resource Details', load: resource },
  { name: 'StudentIssuedBookList', title: 'Issued Resources', load: issued },
  { name: 'FacultyIssuedBookList', title: 'Issued Resources', load: issued },
  { name: 'StudentLibraryRulesScreen', title: 'Library Rules', load: rules },
  { name: 'FacultyLibraryRulesScreen', title: 'Library Rules', load: rules },
  {
    name: 'FacultyLibraryDashboard',
    title: 'Library Dashboard',
    load: () => import('./account/StaffDashboard'),
  },
  { name: 'FacultyEResourceViewScreen', title: 'e-Resource', load: eResource },
  { name: 'StudentEResourceView', title: 'e-Resource', load: eResource },
  { name: 'ScannerScreen', title: 'Scan Resources', load: () => import('./stock/AccessionScanner') },
  {
    name: 'FacultyScannedResourceList',
    title: 'Scanned Resources',
    load: () => import('./stock/ScannedResources'),
  },
];
