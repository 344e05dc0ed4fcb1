import { StyleSheet, View } from 'react-native';
import { Card, CardHead, Icon, type IconName, space, Text, type Tone } from '@/components';

interface Props {
  title?: string;
  note?: string;
  /** How far the application is; without it one can still apply. */
  status?: { word: string; tone: Tone };
  facts: { icon: IconName; text?: string | number; tone?: Tone }[];
  files: number;
  onPress: () => void;
}

const applies = { word: 'Apply', tone: 'blue' } as const;

/** An opening or a training in its list. */
export function PlacementCard({ title, note, status = applies, facts, files, onPress }: Props) {
  const all: Props['facts'] = [...facts];
  if (files > 0) all.push({ icon: 'paperclip', text: `${files} ${files === 1 ? 'file' : 'files'}` });
  return (
    <Card onPress={onPress}>
      <CardHead title={title} status={status} />
      {!!note && <Text tone="quiet">{note}</Text>}
      <View style={styles.facts}>
        {all.map(
          ({ icon, text, tone }) =>
            !!text && (
              <View key={icon} style={styles.fact}>
                <Icon name={icon} size={14} />
                <Text tone={tone} style={{ flexShrink: 1 }}>
                  {text}
                </Text>
              </View>
            ),
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.page, rowGap: space.tiny },
  fact: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: space.small },
});
