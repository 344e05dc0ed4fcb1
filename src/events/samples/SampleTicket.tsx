import { Image, StyleSheet, View } from 'react-native';
import { Card, colors, Row, space, Text } from '@/components';
import picture from '@/images/sampleTicket.png';
import { sample } from './sample';

/** When and where the sample event is. */
export const SampleTimes = () => (
  <>
    <Row label="Date" value={sample.date.trim()} />
    <Row label="Time" value={sample.time} />
    <Row label="Venue" value={sample.venue} />
  </>
);

/** A made-up ticket, which opens no door. */
export function SampleTicket({ who, title }: { who: string; title: string }) {
  return (
    <Card style={styles.card}>
      <Image source={picture} style={styles.picture} alt="Sample of a ticket's code" />
      <Text kind="heading">{sample.person}</Text>
      <Text tone="quiet">{who}</Text>
      <Text kind="strong">{`Reg ID: ${sample.registration}`}</Text>
      <View style={styles.end}>
        <Row label={title} value="1 Ticket" />
        <SampleTimes />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: space.small },
  picture: { width: 180, height: 180 },
  end: {
    alignSelf: 'stretch',
    gap: space.small,
    marginTop: space.small,
    paddingTop: space.page,
    borderTopWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.line,
  },
});
