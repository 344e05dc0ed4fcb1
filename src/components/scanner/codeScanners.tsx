import { accession, attendance, custom, label } from './kinds';
import { Scanner, type ScannerProps } from './Scanner';

export type { ScannerProps };

/** For attendance and checks. */
export const AttendanceCodeScanner = (props: ScannerProps) => <Scanner {...props} kind={attendance} />;

/** For event tickets and library sections. */
export const CustomScanner = (props: ScannerProps) => <Scanner {...props} kind={custom} />;

/** For the codes on books and other things of a stock, of whatever kind. */
export const AccessionCodeScanner = (props: ScannerProps) => <Scanner {...props} kind={accession} />;

/** For the label on one thing, such as a projector; it needn't lie in the frame. */
export const LabelCodeScanner = (props: ScannerProps) => <Scanner {...props} kind={label} />;
