/*
 * Shows a message with a title, an optional picture and a Close button, in red shades for an
 * error. It holds no state: the caller opens it through show, and both the overlay and the button
 * only call onClose.
 */
import { Image, type ImageSourcePropType, View } from 'react-native';
import { ButtonComponent } from '../buttons/ButtonComponent';
import { Text } from '../text/Text';
import { colors, space } from '../theme';
import { Overlay } from './Overlay';

export interface AlertDialogProps {
  title?: string;
  show: boolean;
  message?: string;
  imageSrc?: ImageSourcePropType;
  /**
   * Has to turn show off in the caller, or the dialog stays open.
   */
  onClose: () => void;
  isError?: boolean;
}

export function AlertDialog({ title, show, message, imageSrc, onClose, isError }: AlertDialogProps) {
  // Shared by title and message, so both change together for an error.
  const color = isError ? '#ff0000' : colors.ink;
  return (
    <Overlay
      open={show}
      onClose={onClose}
      label={title}
      style={{ width: '80%', borderRadius: 10, backgroundColor: isError ? '#ffe6e6' : colors.card }}
      contentStyle={{ padding: 20 }}
    >
      <View style={{ gap: space.medium }}>
        {imageSrc && <Image source={imageSrc} style={{ width: 80, height: 80, alignSelf: 'center' }} />}
        <Text kind="title" center style={{ color }}>
          {title}
        </Text>
        <Text center style={{ color }}>
          {message}
        </Text>
        <ButtonComponent
          label="Close"
          onPress={onClose}
          labelColor={colors.white}
          btnColor={isError ? '#ff4d4d' : '#2196F3'}
        />
      </View>
    </Overlay>
  );
}
