/*
 * Draws a word in a tinted, rounded box, or nothing when `textIn` finds no text in it; box, icon
 * and words share one tone.
 */
import { View } from 'react-native';
import { textIn } from '@/basics';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { corners, space, type Tone, toneOf } from '../theme';
import { Text } from './Text';

/** A word on its tint. The colour only underlines what the word says. */
export function Status({ word, tone = 'quiet', icon }: { word: string; tone?: Tone; icon?: IconName }) {
  const text = textIn(word);
  if (!text) return null;
  // A tone left out is quiet, but one that `tones` doesn't have gets the plain colours, so
  // `colors` is there for any word.
  const colors = toneOf(tone);
  return (
    <View
      style={{
        alignSelf: 'flex-start',
        maxWidth: '100%',
        flexDirection: 'row',
        alignItems: 'center',
        gap: space.tiny,
        backgroundColor: colors.tint,
        borderRadius: corners.status,
        paddingHorizontal: space.small + 2,
        paddingVertical: 3,
      }}
    >
      {icon && <Icon name={icon} size={12} color={colors.text} />}
      <Text kind="note" tone={tone} style={{ fontWeight: '600', flexShrink: 1 }}>
        {text}
      </Text>
    </View>
  );
}
