import { commonFunction } from '@/basics';
import type { Tone } from '@/components';

/** A word about a session with the look that belongs to it. */
export interface Mark {
  word: string;
  tone: Tone;
  icon: string;
}

/** How far a session has come, as every list of the portal writes it. */
export interface Progress {
  /** Empty while pending, then "completed". */
  completionStatus?: string;
  /** "cancel" when it was cancelled. */
  cancelstatus?: string;
}

export const isCanceled = ({ completionStatus, cancelstatus }: Progress) =>
  cancelstatus === 'cancel' && !completionStatus;

export function completionMark(session: Progress): Mark {
  if (isCanceled(session)) return { word: 'Canceled', tone: 'quiet', icon: 'ban' };
  if (session.completionStatus) {
    const word = commonFunction.toCamelCase(session.completionStatus);
    return { word, tone: 'green', icon: 'check-circle' };
  }
  return { word: 'Pending', tone: 'amber', icon: 'clock' };
}

/** "Regular | Theory | Session": how the subject is chosen and taught, and what kind of session this is. */
export function kindLine(choice?: string, type?: string, sessionType = '') {
  const kind = sessionType.toLowerCase() === 'regular' ? 'session' : sessionType;
  return [choice, type, kind].map(commonFunction.toCamelCase).filter(Boolean).join(' | ');
}
