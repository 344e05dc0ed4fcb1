import { attendance, custom } from './kinds';
import { Scanner, type ScannerProps } from './Scanner';

export type { ScannerProps };

/** For attendance and checks. */
export const AttendanceCodeScanner = (props: ScannerProps) => <Scanner {...props} kind={attendance} />;

/** For event tickets and library sections. */
export const CustomScanner = (props: ScannerProps) => <Scanner {...props} kind={custom} />;
