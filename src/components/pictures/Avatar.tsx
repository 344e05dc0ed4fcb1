import { getInitials } from '@/basics';
import { Text } from '../text/Text';
import { colors } from '../theme';
import { Icon } from './Icon';
import { Picture } from './Picture';

export interface AvatarProps {
  name?: string | null;
  source?: string | null;
  size?: number;
}

/** A person: the photo, or the initials where there is none. Without a name it is a drawing. */
export function Avatar({ name, source, size = 40 }: AvatarProps) {
  const initials = getInitials(name);
  return (
    <Picture
      source={source}
      size={size}
      radius={size / 2}
      ground={colors.blueMark}
      label={name ?? undefined}
      fallback={
        initials ? (
          <Text
            kind="strong"
            tone="blue"
            aria-hidden
            allowFontScaling={false}
            style={{ fontSize: size * 0.36, lineHeight: size * 0.5 }}
          >
            {initials}
          </Text>
        ) : (
          <Icon name="user" size={size * 0.4} color={colors.blue} />
        )
      }
    />
  );
}
