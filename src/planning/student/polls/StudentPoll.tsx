import ComingSoon from '@/app/ComingSoon';
import { Overlay } from '@/components/Overlay';
import type { Id } from '@/storage';

export interface StudentPollProps {
  sessionId: Id;
  subjectId?: Id;
  sid?: Id;
  groupId?: Id;
  batchId?: Id;
  onClose: () => void;
}

export function StudentPoll({ onClose }: StudentPollProps) {
  return (
    <Overlay open onClose={onClose} closeOnPressMask label="Polls">
      <ComingSoon />
    </Overlay>
  );
}
