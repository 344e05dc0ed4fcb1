import { useLoad } from '@/api';
import { BottomTabs, type Tab } from '@/navigation';
import { useAccount } from '@/storage';
import { getIsDriver } from './trips/requests';

const tabs: Tab[] = [
  { name: 'MyTrips', label: 'Bus Pass', icon: 'id-card', load: () => import('./passes/BusPasses') },
  { name: 'ScannerScreen', label: 'Scan', icon: 'qrcode', load: () => import('./fees/FeeScanner') },
];

const trips = () => import('./trips/TripList');

const tabsOfDrivers: Tab[] = [
  ...tabs,
  { name: 'DriverTrips', label: 'Driver Trips', icon: 'bus', load: trips },
  { name: 'Attendance', label: 'Attendance', icon: 'user-check', load: trips },
];

/** Transport of the staff; who drives or assists on a bus has more of it. */
export default function TransportShell() {
  const isDriver = useLoad(getIsDriver(useAccount()));
  const known = isDriver.value ? tabsOfDrivers : tabs;
  return (
    <BottomTabs
      tabs={isDriver.value === undefined ? undefined : known}
      retry={isDriver.failed && !isDriver.asking ? () => void isDriver.refresh() : undefined}
      title="Transport"
    />
  );
}
