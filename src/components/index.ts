export { Attachments } from './attachments/Attachments';
export { chooseFiles, type FileRules, type Judged, upTo } from './attachments/chooseFiles';
export { downloadFile } from './attachments/downloadFile';
export { FilePreview, FileView, type ShownFile } from './attachments/FilePreview';
export { FilesField, type FilesFieldProps, pickedOf } from './attachments/FilesField';
export { FilmView } from './attachments/FilmView';
export { endingOf, fileKind } from './attachments/fileKinds';
export { withOwnNames } from './attachments/withOwnNames';
export { Button, type ButtonProps } from './buttons/Button';
export { ButtonComponent, type ButtonComponentProps } from './buttons/ButtonComponent';
export { HeaderButton } from './buttons/HeaderButton';
export { Menu, type MenuItem, MenuSheet } from './buttons/Menu';
export { CustomOptionsMenu, PopupMenu } from './buttons/OptionsMenus';
export { pressedState } from './buttons/pressedState';
export { BarChart } from './charts/BarChart';
export { Donut, type DonutProps } from './charts/Donut';
export { type CaptionedFigure, Figures, type FiguresProps } from './charts/Figures';
export { LineChart } from './charts/LineChart';
export type { ChartProps, Series } from './charts/Plot';
export { Ring, type RingProps, type Slice } from './charts/Ring';
export { ShareBar, type ShareBarProps } from './charts/ShareBar';
export { AlertDialog, type AlertDialogProps } from './dialogs/AlertDialog';
export { DecisionDialog } from './dialogs/DecisionDialog';
export { DeleteByWord } from './dialogs/DeleteByWord';
export {
  Dialog,
  type DialogProps,
  ProgressDialog,
  ResultDialog,
  type ResultDialogProps,
} from './dialogs/Dialog';
export { DialogButtons, DialogContent, dialogStyles } from './dialogs/DialogContent';
export {
  DraggableBottomSheet,
  type DraggableBottomSheetHandle,
  type DraggableBottomSheetProps,
} from './dialogs/DraggableBottomSheet';
export { InFront } from './dialogs/InFront';
export { Notices } from './dialogs/NoticeHost';
export { Overlay, type OverlayProps } from './dialogs/Overlay';
export { Questions } from './dialogs/Questions';
export { BottomSheet, type BottomSheetProps, Sheet, type SheetProps } from './dialogs/Sheet';
export { SlidingSheet } from './dialogs/SlidingSheet';
export { TapShield, viewChanged } from './dialogs/TapShield';
export { HtmlDocument } from './documents/HtmlDocument';
export { PdfScreen } from './documents/PdfScreen';
export {
  type Asked,
  type AskedAnswer,
  type AskedAnswers,
  AskedField,
  type AskedKind,
  withoutFiles,
} from './fields/AskedField';
export { Checkbox } from './fields/Checkbox';
export { Choice, type ChoiceProps } from './fields/Choice';
export { Choices, type ChoicesProps } from './fields/Choices';
export { DateField, DayPicker } from './fields/DateField';
export { Field, type FieldProps, Labelled, PickedField } from './fields/Field';
export type { AskedGrid } from './fields/GridField';
export { KeyboardAwareInputBox, type KeyboardAwareInputBoxProps } from './fields/KeyboardAwareInputBox';
export { NumberField } from './fields/NumberField';
export { type Option, optionsFrom } from './fields/Options';
export { RadioButton } from './fields/RadioButton';
export { SearchField } from './fields/SearchField';
export { Stars } from './fields/Stars';
export { Switch } from './fields/Switch';
export { recordIn, ticksIn } from './fields/storedAnswers';
export { TextField, type TextFieldProps } from './fields/TextField';
export { CheckMark, RadioMark } from './fields/Tick';
export { TickList, type TickListProps } from './fields/TickList';
export { type TickNode, TickTree } from './fields/TickTree';
export { TimeField } from './fields/TimeField';
export { Chips, type ChipsProps } from './lists/Chips';
export { FilterDateSelection } from './lists/FilterDateSelection';
export { FilterPeriod } from './lists/FilterPeriod';
export { FilterPill, FilterRow } from './lists/FilterRow';
export { Filters, type FiltersProps } from './lists/Filters';
export { List } from './lists/List';
export { NoRows } from './lists/ListEnds';
export { SideScroller } from './lists/SideScroller';
export { Strip } from './lists/Strip';
export { Timeline } from './lists/Timeline';
export { Card, type CardProps, CardView, type CardViewProps } from './page/Card';
export { CardHead } from './page/CardHead';
export { Carousel } from './page/Carousel';
export { EmptyState, type EmptyStateProps } from './page/EmptyState';
export { ErrorBoundary } from './page/ErrorBoundary';
export { ErrorState, type ErrorStateProps } from './page/ErrorState';
export { FullPage } from './page/FullPage';
export { Grid } from './page/Grid';
export { HeaderBar } from './page/HeaderBar';
export { Later } from './page/Later';
export { Loaded, type LoadedProps } from './page/Loaded';
export { NoConnectionView } from './page/NoConnectionView';
export { OpenForm } from './page/OpenForm';
export { PageTitle } from './page/PageTitle';
export { ProgressBar } from './page/ProgressBar';
export { Row, type RowProps } from './page/Row';
export { Screen, type ScreenProps } from './page/Screen';
export { useScrollTo } from './page/Scroller';
export { Section, type SectionProps } from './page/Section';
export { Skeleton, type SkeletonProps } from './page/Skeleton';
export { Spinner } from './page/Spinner';
export { Steps, type StepsProps } from './page/Steps';
export { Swipe } from './page/Swipe';
export { TabBar, Tabs } from './page/Tabs';
export { UploadProgress } from './page/UploadProgress';
export { useInsets } from './page/useInsets';
export { useKeyboardStatus } from './page/useKeyboard';
export { useNarrow } from './page/useNarrow';
export { Avatar, type AvatarProps } from './pictures/Avatar';
export { gradient } from './pictures/gradient';
export { Icon } from './pictures/Icon';
export { ImageContainer, type ImageContainerProps } from './pictures/ImageContainer';
export type { IconName, IconProps } from './pictures/iconNames';
export { hasPicture, Picture, type PictureProps } from './pictures/Picture';
export { QrCode } from './pictures/QrCode';
export { SvgIcon } from './pictures/SvgIcon';
export { ZoomPicture } from './pictures/ZoomPicture';
export { QuestionPages } from './questions/QuestionPages';
export { type QuestionMark, QuestionPanel } from './questions/QuestionPanel';
export { QuestionView, type QuestionViewProps } from './questions/QuestionView';
export {
  type Answers,
  isAnswered,
  isRightMark,
  type Question,
  type QuestionKind,
  type QuestionOption,
  questionKind,
} from './questions/questions';
export {
  AccessionCodeScanner,
  AttendanceCodeScanner,
  CustomScanner,
  LabelCodeScanner,
} from './scanner/codeScanners';
export { ScanResults } from './scanner/ScanResults';
export { resultTime, type ScanResult, useScans } from './scanner/useScans';
export { Amount, type AmountProps, rupees } from './text/Amount';
export { Badge } from './text/Badge';
export { Countdown } from './text/Countdown';
export { Figure } from './text/Figure';
export { Html, preloadHtml } from './text/Html';
export { openLink } from './text/openLink';
export { Status } from './text/Status';
export { Text, type TextProps } from './text/Text';
export { type AddressRules, looksNote, toHtml, toTyped } from './text/typedHtml';
export { chartColors, colors, corners, eventTints, space, type Tone, tones, touchSize, type } from './theme';
