// Light pieces only: this file is part of the start-up. Heavy ones are imported by their own file.
export { Button, type ButtonProps } from './Button';
export { ButtonComponent, type ButtonComponentProps } from './ButtonComponent';
export { Card, type CardProps, CardView, type CardViewProps } from './Card';
export { Chips, type ChipsProps } from './Chips';
export { Icon } from './Icon';
export { ImageContainer, type ImageContainerProps } from './ImageContainer';
export type { IconName, IconProps } from './iconNames';
export { KeyboardAwareInputBox, type KeyboardAwareInputBoxProps } from './KeyboardAwareInputBox';
export { Notices } from './Notices';
export { clearNotices, type Notice, show, showToastMessage, snackbar, toast } from './notices';
export { Spinner } from './Spinner';
export { Text, type TextProps } from './Text';
export { colors, corners, space, type Tone, tones, touchSize, type } from './theme';
export { useInsets } from './useInsets';
export { useKeyboard, useKeyboardStatus } from './useKeyboard';
