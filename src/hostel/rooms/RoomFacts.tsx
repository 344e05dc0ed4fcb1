/*
 * Renders one room request as a fragment, which both the card in the list and the opened sheet
 * embed. The raw status gives a word and a colour for the head, and fields that the record lacks
 * get fallback text.
 */
import { StyleSheet, View } from 'react-native';
import { capitalised, wordIn } from '@/basics';
import { Amount, CardHead, space, Text, type Tone } from '@/components';
import type { RoomRequest } from './requests';

const tones: Record<string, Tone> = { pending: 'amber', approved: 'green' };

/**
 * A status outside the table turns red: "pending" gives amber, while "rejected" finds no entry.
 */
const requestStatus = ({ request_status }: RoomRequest) => ({
  word: capitalised(wordIn(request_status)),
  tone: tones[wordIn(request_status)] ?? 'red',
});

/** What one asked for, and whether it is granted. */
export function RoomFacts({ request }: { request: RoomRequest }) {
  const { room_type_name, aca_yr_text, packageName, packageAmount, addedOn } = request;
  // A missing package amount becomes NaN, which is not above 0, so no price is drawn.
  return (
    <>
      <CardHead title={room_type_name} status={requestStatus(request)} />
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
