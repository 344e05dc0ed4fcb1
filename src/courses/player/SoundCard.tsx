/*
 * Draws the card of one sound: three buttons, a bar and the times. It keeps no state of its own;
 * what it shows comes from the player's `sound.now`, and each press goes back to that player as
 * play, pause or seek. The player may be busy with the sound of another item, so the card first
 * checks whose sound it is.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { durationText } from '@/basics';
import { Card, colors, Icon, type IconName, ProgressBar, space, Text, touchSize } from '@/components';
import type { CourseItem } from './items';
import type { PlayerSound } from './useSound';

/** Seconds that a press goes back or on. */
const jump = 15;

interface ControlProps {
  icon: IconName;
  label: string;
  onPress: () => void;
  main?: boolean;
  disabled?: boolean;
}

/**
 * With `main` the button is larger and filled. The press event is dropped on the way, so that a
 * handler gets no argument it doesn't expect.
 */
const Control = ({ icon, label, onPress, main, disabled }: ControlProps) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-disabled={!!disabled}
    disabled={!!disabled}
    onPress={() => onPress()}
    style={[styles.control, main && styles.main, disabled && { opacity: 0.4 }]}
  >
    <Icon name={icon} size={main ? 22 : 18} color={main ? colors.white : colors.blue} />
  </Pressable>
);

/** Plays a sound and tells how far it is. */
export function SoundCard({ item, sound }: { item: CourseItem; sound: PlayerSound }) {
  // While another item's sound is on, this card stays at rest: it offers Play, stands at 0 and
  // shows no failure of the other one.
  const now = sound.now?.item.key === item.key ? sound.now : undefined;
  // A length of 0 means that there is nothing to seek in yet. It disables both jumps, leaves the
  // end time blank and keeps the bar from dividing by zero; at 15 of 60 seconds the bar stands at
  // 0.25.
  const { playing = false, position = 0, length = 0, failed = false } = now ?? {};
  const name = item.name || item.unitName;
  return (
    <Card style={styles.card}>
      <Text kind="strong" center>
        {name}
      </Text>
      <View style={styles.controls}>
        <Control
          icon="undo"
          label={`Back ${jump} seconds`}
          disabled={length === 0}
          onPress={() => sound.seek(position - jump)}
        />
        <Control
          main
          icon={playing ? 'pause' : 'play'}
          label={playing ? 'Pause' : 'Play'}
          onPress={() => (playing ? sound.pause() : sound.play(item))}
        />
        <Control
          icon="redo"
          label={`On ${jump} seconds`}
          disabled={length === 0}
          onPress={() => sound.seek(position + jump)}
        />
      </View>
      <View style={styles.bar}>
        <ProgressBar value={length > 0 ? position / length : 0} label={`Position in ${name}`} />
        <View style={styles.times}>
          <Text kind="note" tone="quiet" style={styles.time}>
            {durationText(Math.floor(position))}
          </Text>
          <Text kind="note" tone="quiet" style={styles.time}>
            {length > 0 ? durationText(Math.floor(length)) : ''}
          </Text>
        </View>
      </View>
      {failed && (
        <Text tone="red" role="alert" center>
          This sound can't be played. Please check your connection and try again.
        </Text>
      )}
    </Card>
  );
}

/**
 * `main` comes after `control` in the style list, so its size wins. Digits of equal width keep the
 * running time from shifting.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: space.medium },
  controls: { flexDirection: 'row', alignItems: 'center', gap: space.large },
  control: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  main: { width: 64, height: 64, borderRadius: 32, backgroundColor: colors.blue },
  bar: { width: '100%', gap: space.tiny },
  times: { flexDirection: 'row', justifyContent: 'space-between' },
  time: { fontVariant: ['tabular-nums'] },
});
