import type { Route } from '@/navigation';
import type { ChildTrip } from './child/requests';
import type { BusPass, Trip } from './records';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      StudentTraveling: undefined;
      BusPassRequestScreen: undefined;
      BussPassDetails: { busPass: BusPass };
      Transport: undefined;
      PassengerList: { trips: Trip };
      TripDetails: { tripDetails: Trip };
      TransportBottomNavigator: undefined;
      ParentBusPassRequest: undefined;
      LiveStatus: { trip: ChildTrip };
    }
  }
}

const passRequest = () => import('./passes/PassRequest');
const tripPage = () => import('./trips/TripPage');

export const transportRoutes: Route[] = [
  { name: 'StudentTraveling', title: 'Transport', load: () => import('./passes/BusPasses') },
  { name: 'BusPassRequestScreen', title: 'Request Bus Pass', load: passRequest },
  { name: 'BussPassDetails', title: 'Bus Pass', load: () => import('./passes/PassDetails') },
  {
    name: 'Transport',
    load: () => import('./TransportShell'),
    tabs: ['MyTrips', 'ScannerScreen', 'DriverTrips', 'Attendance'],
  },
  { name: 'PassengerList', title: 'Passengers', load: tripPage },
  { name: 'TripDetails', title: 'Trip', load: tripPage },
  {
    name: 'TransportBottomNavigator',
    load: () => import('./child/ChildTransport'),
    tabs: ['TripScreen', 'BussPassScreen'],
  },
  { name: 'ParentBusPassRequest', title: 'Request Bus Pass', load: passRequest },
  { name: 'LiveStatus', title: 'Today’s Trip', load: () => import('./child/LiveStatus') },
];
