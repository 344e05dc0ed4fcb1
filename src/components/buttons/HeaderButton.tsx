import { Pressable, StyleSheet, View } from 'react-native';
import { Spinner } from '../page/Spinner';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { Badge } from '../text/Badge';
import { colors, touchSize } from '../theme';

interface Props {
  icon: IconName;
  label: string;
  onPress: () => void;
  /** For a switch: drawn filled and in colour while it is on. */
  on?: boolean;
  color?: string;
  /** Over the icon. */
  count?: number;
  /** What it does is under way: it can't be pressed again. */
  loading?: boolean;
}

/** A button that is only an icon. */
export const HeaderButton = ({
  icon,
  label,
  onPress,
  on,
  color = colors.amber,
  count,
  loading = false,
}: Props) => (
  <Pressable
    role={on === undefined ? 'button' : 'switch'}
    aria-label={label}
    aria-checked={on}
    aria-busy={loading}
    disabled={loading}
    onPress={onPress}
    style={styles.button}
  >
    {loading ? (
      <Spinner />
    ) : (
      <Icon
        name={on === false ? (`${icon}-o` as IconName) : icon}
        size={20}
        color={on ? color : colors.ink}
      />
    )}
    {count !== undefined && (
      <View style={styles.badge}>
        <Badge count={count} zero />
      </View>
    )}
  </Pressable>
);

const styles = StyleSheet.create({
  button: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  badge: { position: 'absolute', top: 2, right: 0, pointerEvents: 'none' },
});
