// The pieces that nearly every screen needs: this file is part of the start-up.
// `List`, `Html`, `DateField` and the other heavy ones are imported by their own file.
export { AlertDialog, type AlertDialogProps } from './AlertDialog';
export { Amount, type AmountProps, rupees } from './Amount';
export { Avatar, type AvatarProps } from './Avatar';
export { Badge } from './Badge';
export { Button, type ButtonProps } from './Button';
export { ButtonComponent, type ButtonComponentProps } from './ButtonComponent';
export { Card, type CardProps, CardView, type CardViewProps } from './Card';
export { Chips, type ChipsProps } from './Chips';
export { Choice, type ChoiceProps, type Option } from './Choice';
export { confirm, type Question, Questions } from './confirm';
export {
  Dialog,
  type DialogProps,
  ProgressDialog,
  ResultDialog,
  type ResultDialogProps,
} from './Dialog';
export {
  DraggableBottomSheet,
  type DraggableBottomSheetHandle,
  type DraggableBottomSheetProps,
} from './DraggableBottomSheet';
export {
  getFirstDayOfCurrentMonth,
  getInitials,
  isAndroid,
  removeNonBasicChars,
  renderRequiredFiled,
} from './displayHelpers';
export { EmptyState, type EmptyStateProps } from './EmptyState';
export { ErrorState, type ErrorStateProps } from './ErrorState';
export { Filters, type FiltersProps } from './Filters';
export { Grid } from './Grid';
export { Icon, type IconName, type IconProps } from './Icon';
export { ImageContainer, type ImageContainerProps } from './ImageContainer';
export { KeyboardAwareInputBox, type KeyboardAwareInputBoxProps } from './KeyboardAwareInputBox';
export { Loaded, type LoadedProps } from './Loaded';
export { Notices } from './NoticeHost';
export { clearNotices, type Notice, show, showToastMessage, snackbar, toast } from './notices';
export { Overlay, type OverlayProps } from './Overlay';
export { hasPicture, Picture, type PictureProps } from './Picture';
export { Row, type RowProps } from './Row';
export { Screen, type ScreenProps } from './Screen';
export { Section, type SectionProps } from './Section';
export { BottomSheet, type BottomSheetProps, Sheet, type SheetProps } from './Sheet';
export { Skeleton, type SkeletonProps } from './Skeleton';
export { Spinner } from './Spinner';
export { Status } from './Status';
export { Text, type TextProps } from './Text';
export { TextField, type TextFieldProps } from './TextField';
export { colors, corners, space, type Tone, tones, touchSize, type } from './theme';
export { useInsets } from './useInsets';
export { useKeyboard, useKeyboardStatus } from './useKeyboard';
