import { useState } from 'react';
import { BottomTabs, type Tab, takeFlag } from '@/navigation';
import { type AccountKind, useAccount } from '@/storage';
import { type Area, useHostelRights } from './rights';

type HostelTab = Tab & { area?: Area };

const rooms = () => import('./rooms/RoomRequests');
const gatePasses = {
  label: 'Gate Pass',
  icon: 'id-badge',
  load: () => import('./gatePass/GatePasses'),
} as const;

const tabs: Record<AccountKind, HostelTab[]> = {
  learner: [
    { name: 'StudentHostelDashboard', label: 'Hostel', icon: 'building', load: rooms },
    {
      name: 'HostelAttendanceScan',
      label: 'Scan QR',
      title: 'Hostel Attendance',
      icon: 'qrcode',
      load: () => import('./attendance/SlotScan'),
    },
    { name: 'GatePassScreen', ...gatePasses },
  ],
  faculty: [
    { name: 'StaffHostelDashboard', label: 'Hostel', icon: 'building', load: rooms },
    {
      name: 'ScanGatePass',
      label: 'Scan',
      title: 'Scan Gate Pass',
      icon: 'qrcode',
      load: () => import('./gatePass/ReturnScan'),
      area: 'Gate Pass Request',
    },
    { name: 'GatePassScreen', ...gatePasses, area: 'Gate Pass Request' },
    {
      name: 'AttendanceScreen',
      label: 'Attendance',
      icon: 'user-check',
      load: () => import('./attendance/AttendanceDays'),
      area: 'Occupant Attendance',
    },
  ],
  parent: [
    { name: 'ParentHostelDashboard', label: 'Hostel', icon: 'building', load: rooms },
    { name: 'GatepassApprovalScreen', ...gatePasses, title: 'Gate Pass' },
    {
      name: 'BiometricLogs',
      label: 'Biometric Logs',
      icon: 'fingerprint',
      load: () => import('./biometric/BiometricLogs'),
    },
  ],
};

/** The tab that an opened message leads to. */
const wanted = () => {
  const toPasses = takeFlag('openGatepassList');
  if (takeFlag('openBiometricLogs')) return 'BiometricLogs';
  return toPasses ? gatePasses.label : undefined;
};

/** The hostel, for residents, their parents and those who look after it. */
export default function HostelShell() {
  const { kind } = useAccount();
  const rights = useHostelRights();
  const [first] = useState(wanted);
  const open = tabs[kind].filter(({ area }) => !area || rights.isGranted(area));
  return (
    <BottomTabs
      tabs={rights.loading || rights.retry ? undefined : open}
      retry={rights.retry}
      title="Hostel"
      first={open.find(({ name, label }) => [name, label].includes(first ?? ''))?.name}
    />
  );
}
