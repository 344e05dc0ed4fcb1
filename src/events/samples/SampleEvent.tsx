import { StyleSheet, View } from 'react-native';
import { Card, HeaderButton, Picture, rupees, Status, space, Text } from '@/components';
import defaultBanner from '@/images/defaultImageEvent.png';
import { Line } from '../taking/EventCard';
import { sample } from './sample';

/** The sample event on a card. */
export function SampleEvent({ width, onPress }: { width?: number; onPress?: () => void }) {
  return (
    <View style={{ width }}>
      <Card onPress={onPress} style={styles.card}>
        <Picture source={sample.banner} fallback={defaultBanner} width="100%" height={150} />
        <View style={styles.words}>
          <Status word="1 day to go" tone="blue" />
          <Text kind="heading">{sample.title}</Text>
          <Text tone="quiet">{sample.creator}</Text>
          <Line icon="calendar-alt" text={sample.when} />
          <Line icon="map-marker-alt" text={sample.venue} />
          <View style={styles.line}>
            <Text kind="strong">{rupees(sample.price)}</Text>
            <Text tone="quiet" style={{ textDecorationLine: 'line-through' }}>
              {rupees(sample.priceBefore)}
            </Text>
          </View>
        </View>
      </Card>
      <View style={styles.share}>
        <HeaderButton icon="share-alt" label="Share" onPress={() => {}} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 0, gap: 0, overflow: 'hidden' },
  words: { padding: space.page, gap: space.small },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  share: { position: 'absolute', right: space.small, bottom: space.small },
});
