import { View } from 'react-native';
import { Text } from './Text';
import { corners, space, type Tone, tones } from './theme';

/** A word on its tint. The colour only underlines what the word says. */
export function Status({ word, tone = 'quiet' }: { word: string; tone?: Tone }) {
  return (
    <View
      style={{
        alignSelf: 'flex-start',
        backgroundColor: tones[tone].tint,
        borderRadius: corners.status,
        paddingHorizontal: space.small + 2,
        paddingVertical: 3,
      }}
    >
      <Text kind="note" tone={tone} style={{ fontWeight: '600' }}>
        {word}
      </Text>
    </View>
  );
}
