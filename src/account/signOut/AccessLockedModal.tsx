import { Image, View } from 'react-native';
import { Button, colors, corners, Overlay, space, Text, type Tone } from '@/components';
import picture from '@/images/accessLocked.png';
import { useLogoutSession } from './useLogoutSession';

interface Props {
  show: boolean;
  message?: string;
  onClose?: () => void;
  isError?: boolean;
}

const lockedText =
  'Your account has been locked by your institution. Please contact them for further details.';

/** Stands over a screen of a locked account; its only way out is "Sign Out". */
export function AccessLockedModal({ show, message, onClose, isError }: Props) {
  const { leave, leaving } = useLogoutSession();
  const tone: Tone = isError ? 'red' : 'plain';
  return (
    <Overlay
      open={show}
      onClose={onClose}
      label="Access Locked"
      style={{
        width: '85%',
        borderRadius: corners.card,
        backgroundColor: isError ? colors.redTint : colors.card,
      }}
    >
      <View style={{ padding: space.large, gap: space.medium, alignItems: 'center' }}>
        <Image source={picture} resizeMode="contain" style={{ width: 120, height: 96 }} />
        <Text kind="title" tone={tone} center>
          Access Locked
        </Text>
        <Text tone={tone} center>
          {message || lockedText}
        </Text>
        <View style={{ alignSelf: 'stretch' }}>
          <Button full label="Sign Out" loading={leaving} onPress={leave} />
        </View>
      </View>
    </Overlay>
  );
}
