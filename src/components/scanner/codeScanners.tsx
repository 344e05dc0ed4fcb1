import { accession, attendance, custom } from './kinds';
import { Scanner, type ScannerProps } from './Scanner';

export type { ScannerProps };

/** For attendance and checks. */
export const AttendanceCodeScanner = (props: ScannerProps) => <Scanner {...props} kind={attendance} />;

/** For event tickets and library sections. */
export const CustomScanner = (props: ScannerProps) => <Scanner {...props} kind={custom} />;

/** For the codes on books and other things of a stock, of whatever kind. */
export const AccessionCodeScanner = (props: ScannerProps) => <Scanner {...props} kind={accession} />;
