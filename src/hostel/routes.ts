/*
 * Declares the hostel's screens for the navigation: a table ties route names to loaders, and a
 * global type tells what each route is given. The loaders import on demand, so a page's module is
 * not pulled in until its loader runs. Several routes share a page and differ in name, title or
 * tabs.
 */
import type { Route } from '@/navigation';
import type { GatePass } from './gatePass/records';

export interface OpenedGatePass {
  requestDetails: GatePass;
}

declare global {
  namespace ReactNavigation {
    // Merges with the app's other declarations of this interface. Undefined marks a route that
    // takes no parameters; a route added to the table below needs its entry here too for typed
    // navigation.
    interface RootParamList {
      HostelDashboard: undefined;
      FacultyHostelDashboard: undefined;
      ParentHostelBottomTabs: undefined;
      HostelRoomRequest: undefined;
      AddGatePassRequest: undefined;
      FacultyAddGatePassRequest: undefined;
      GatePassDetails: OpenedGatePass;
      GatePassRequestApprove: OpenedGatePass;
      ParentGatePassRequestApprove: OpenedGatePass;
      AttendanceLog: { selectedDate: string };
    }
  }
}

/**
 * Named once because several routes load the same module: three dashboards use the shell, and
 * three gate pass routes use one page.
 */
const shell = () => import('./HostelShell');
const gatePass = () => import('./gatePass/GatePassPage');
const gatePassForm = () => import('./gatePass/GatePassForm');

export const hostelRoutes: Route[] = [
  {
    name: 'HostelDashboard',
    load: shell,
    tabs: ['StudentHostelDashboard', 'HostelAttendanceScan', 'GatePassScreen'],
  },
  {
    name: 'FacultyHostelDashboard',
    load: shell,
    tabs: ['StaffHostelDashboard', 'ScanGatePass', 'GatePassScreen', 'AttendanceScreen'],
  },
  {
    name: 'ParentHostelBottomTabs',
    load: shell,
    tabs: ['ParentHostelDashboard', 'GatepassApprovalScreen', 'BiometricLogs'],
  },
  { name: 'HostelRoomRequest', title: 'Request a Room', load: () => import('./rooms/RoomRequestForm') },
  { name: 'AddGatePassRequest', title: 'Request Gate Pass', load: gatePassForm },
  { name: 'FacultyAddGatePassRequest', title: 'Request Gate Pass', load: gatePassForm },
  { name: 'GatePassDetails', title: 'Gate Pass', load: gatePass },
  { name: 'GatePassRequestApprove', title: 'Gate Pass Request', load: gatePass },
  { name: 'ParentGatePassRequestApprove', title: 'Gate Pass Request', load: gatePass },
  { name: 'AttendanceLog', title: 'Hostel Attendance', load: () => import('./attendance/AttendanceLog') },
];
