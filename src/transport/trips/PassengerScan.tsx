/*
 * Matches each scanned code against the passengers handed in and passes the ids it names to
 * `onFound`, which leaves the marking to the caller.
 */
import { View } from 'react-native';
import { AttendanceCodeScanner, ScanResults, space, Text, useScans } from '@/components';
import type { Passenger } from '../records';
import { idOf, namedBy } from './onBoard';

interface Props {
  /** Of the trip. */
  title: string;
  /** How many are on board. */
  count: string;
  passengers: Passenger[];
  onFound: (ids: string[]) => void;
}

/** Card after card: whom each names is on board. */
export function PassengerScan({ title, count, passengers, onFound }: Props) {
  // One code can name two passengers: both ids go up in one call, and the role shown is the first
  // one's. Without a match `onFound` isn't called, and the title tells an empty passenger list
  // from an unknown code.
  const { scans, scanner, end } = useScans((code) => {
    const found = namedBy(passengers, code);
    if (found.length > 0) onFound(found.map(idOf));
    end(
      code,
      found.length > 0
        ? {
            failed: false,
            title: found.map(({ userName }) => userName).join(' and '),
            lines: [found[0]?.userRole, `QR ID - ${code}`],
          }
        : { failed: true, title: passengers.length > 0 ? 'Invalid QR Code' : 'No Passengers' },
    );
  });
  return (
    <View style={{ flex: 1 }}>
      <View style={{ padding: space.page, gap: space.small }}>
        <Text center>{`Marking attendance for ${title}.`}</Text>
        <Text kind="strong" center>
          {count}
        </Text>
      </View>
      <AttendanceCodeScanner isScanner isActive {...scanner} />
      <ScanResults scans={scans} />
    </View>
  );
}
