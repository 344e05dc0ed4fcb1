import { StyleSheet, View } from 'react-native';
import { Card, Icon, type IconName, Status, space, Text, type Tone } from '@/components';

interface Props {
  title?: string;
  note?: string;
  /** How far the application is. */
  status?: { word: string; tone: Tone };
  facts: { icon: IconName; text?: string | number }[];
  files: number;
  onPress: () => void;
}

/** An opening or a training in its list. */
export const PlacementCard = ({ title, note, status, facts, files, onPress }: Props) => (
  <Card onPress={onPress}>
    <View style={styles.head}>
      <Text kind="heading" style={{ flex: 1 }}>
        {title}
      </Text>
      {status && <Status {...status} />}
    </View>
    {!!note && <Text tone="quiet">{note}</Text>}
    <View style={styles.facts}>
      {[
        ...facts,
        { icon: 'paperclip' as const, text: files > 0 && `${files} ${files === 1 ? 'file' : 'files'}` },
      ].map(
        ({ icon, text }) =>
          !!text && (
            <View key={icon} style={styles.fact}>
              <Icon name={icon} size={14} />
              <Text style={{ flexShrink: 1 }}>{text}</Text>
            </View>
          ),
      )}
    </View>
  </Card>
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: space.small },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.page, rowGap: space.tiny },
  fact: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: space.small },
});
