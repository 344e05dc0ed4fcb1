import { View } from 'react-native';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { colors, space } from '../theme';
import { ButtonComponent } from './ButtonComponent';

const kinds = {
  filled: { back: colors.blue, text: colors.white },
  tint: { back: colors.blueTint, text: colors.blue },
  plain: { back: 'transparent', text: colors.blue },
} as const;

export interface ButtonProps {
  label: string;
  onPress?: () => void;
  /** One `filled` button on a screen at most: the thing to do there. */
  kind?: keyof typeof kinds;
  icon?: IconName;
  /** Ends in an arrow: the button leads to another screen. */
  arrow?: boolean;
  /** While its request is pending: shows a spinner and can't be pressed again. */
  loading?: boolean;
  disabled?: boolean;
  /** As wide as the room it stands in. */
  full?: boolean;
}

export function Button({
  label,
  onPress,
  kind = 'filled',
  icon,
  arrow,
  loading,
  disabled,
  full,
}: ButtonProps) {
  const { back, text } = kinds[kind];
  return (
    <View style={!full && { alignSelf: 'flex-start', maxWidth: '100%' }}>
      <ButtonComponent
        label={label}
        onPress={onPress}
        loading={loading}
        disabled={disabled}
        btnColor={back}
        labelColor={text}
        paddingHorizontal={space.page}
        mark={icon && <Icon name={icon} size={16} color={text} />}
        endMark={arrow && <Icon name="arrow-right" size={14} color={text} />}
      />
    </View>
  );
}
