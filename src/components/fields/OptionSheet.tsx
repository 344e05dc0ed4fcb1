/*
 * Lays out a sliding sheet with a title row, an optional "Clear" button and the caller's content
 * below. It holds no state: `open` and `onClose` pass straight through to `SlidingSheet`. A tall
 * sheet is fixed at 90% of the height, while a short one grows with its content up to that limit.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../buttons/Button';
import { SlidingSheet } from '../dialogs/SlidingSheet';
import { Text } from '../text/Text';
import { space, touchSize } from '../theme';

interface Props {
  open: boolean;
  title: string;
  onClose: () => void;
  /** Keeps its height while the options change. */
  tall: boolean;
  /** False while something would be lost by a tap beside the sheet. */
  closeOnPressMask?: boolean;
  /**
   * The button shows only when this is given. Pressing it doesn't close the sheet, so the handler
   * has to do that itself, as `Choice` does.
   */
  onClear?: () => void;
  children: ReactNode;
}

/** What options are chosen in. */
export const OptionSheet = ({ title, tall, onClear, closeOnPressMask = true, children, ...sheet }: Props) => (
  <SlidingSheet
    {...sheet}
    closeOnPressMask={closeOnPressMask}
    draggable
    ownScroll
    label={title}
    style={tall ? { height: '90%' } : { maxHeight: '90%' }}
  >
    <View style={styles.title}>
      <Text kind="heading" role="heading" style={{ flex: 1 }}>
        {title}
      </Text>
      {onClear && <Button kind="plain" label="Clear" onPress={onClear} />}
    </View>
    {children}
  </SlidingSheet>
);

const styles = StyleSheet.create({
  title: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.page,
    paddingBottom: space.tiny,
  },
});
