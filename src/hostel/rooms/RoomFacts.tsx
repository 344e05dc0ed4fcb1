import { StyleSheet, View } from 'react-native';
import { capitalised } from '@/basics';
import { Amount, Status, space, Text } from '@/components';
import type { RoomRequest } from './requests';

const requestStatus = ({ request_status = '' }: RoomRequest) =>
  ({
    word: capitalised(request_status.toLowerCase()),
    tone: request_status === 'pending' ? 'amber' : request_status === 'approved' ? 'green' : 'red',
  }) as const;

/** What one asked for, and whether it is granted. */
export function RoomFacts({ request }: { request: RoomRequest }) {
  const { room_type_name, aca_yr_text, packageName, packageAmount, addedOn } = request;
  return (
    <>
      <View style={styles.head}>
        <Text kind="heading" style={{ flex: 1 }}>
          {room_type_name}
        </Text>
        <Status {...requestStatus(request)} />
      </View>
      <Text>{`Academic Year : ${aca_yr_text ?? ''}`}</Text>
      <View style={styles.head}>
        <Text style={{ flex: 1 }}>{`Mess Packages : ${packageName || 'Not Selected'}`}</Text>
        {Number(packageAmount) > 0 && <Amount kind="strong" value={packageAmount} end=" /-" />}
      </View>
      <Text kind="note" tone="quiet">{`Requested On ${addedOn ?? ''}`}</Text>
    </>
  );
}

const styles = StyleSheet.create({ head: { flexDirection: 'row', alignItems: 'center', gap: space.small } });
