/*
 * Lays out one transfer on a lecture card: the proposed time, what is taught, who is at the other
 * end and how the request stands. The buttons come from the surrounding list as children and
 * appear only while isWaiting holds, so a decided request offers none.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { space } from '@/components';
import { LectureCard } from '../../shared/LectureCard';
import { kindLine } from '../../shared/progress';
import { isWaiting, markOf, type TransferRecord, withoutWeekday } from './transfers';

interface Props {
  transfer: TransferRecord;
  /** The one at the other end. */
  person: string;
  /** What can be done while the request waits. */
  children: ReactNode;
}

/** A session that is to change hands. */
export function TransferCard({ transfer, person, children }: Props) {
  const { ProposedSessionDate, ProposedStartTime, ProposedEndTime, acceptedDate } = transfer;
  const { accepted_subjectName, batchName, requestedSubjectChoice, requestedSubjectType } = transfer;
  // A green mark with an acceptedDate gets that date behind its word: "Accepted" and "Fri 1 Jan
  // 2027, 4:40 PM" become "Accepted. 1 Jan 2027, 4:40 PM".
  const mark = markOf(transfer);
  // Carries its own leading space, so that nothing trails the subject without a batch.
  const batch = batchName ? ` (${batchName})` : '';
  return (
    <LectureCard
      heading={`${ProposedSessionDate} | ${ProposedStartTime} to ${ProposedEndTime}`}
      title={transfer.requestedSubjectName}
      facts={{
        time: withoutWeekday(transfer.requestedDate),
        group: transfer.groupName,
        person,
        kind: kindLine(requestedSubjectChoice, requestedSubjectType, transfer.sessionType),
        accepted: accepted_subjectName && `Accepted Subject : ${accepted_subjectName}${batch}`,
      }}
      marks={[
        mark.tone === 'green' && acceptedDate
          ? { ...mark, word: `${mark.word}. ${withoutWeekday(acceptedDate)}` }
          : mark,
      ]}
      end={
        isWaiting(transfer) && (
          <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: space.small }}>{children}</View>
        )
      }
    />
  );
}
