import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Button } from '../buttons/Button';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { Text } from '../text/Text';
import { colors, space } from '../theme';

export interface EmptyStateProps {
  text: string;
  title?: string;
  icon?: IconName;
  /** A picture in place of the icon. */
  picture?: ReactNode;
  action?: { label: string; onPress: () => void };
}

export function EmptyState({ text, title, icon = 'inbox', picture, action }: EmptyStateProps) {
  return (
    <View style={{ alignItems: 'center', gap: space.medium, padding: space.large }}>
      {picture ?? <Icon name={icon} size={36} color={colors.quiet} />}
      {!!title && (
        <Text kind="heading" center>
          {title}
        </Text>
      )}
      <Text tone="quiet" center>
        {text}
      </Text>
      {action && (
        <View>
          <Button {...action} kind="tint" />
        </View>
      )}
    </View>
  );
}
