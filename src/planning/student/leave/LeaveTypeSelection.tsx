import { Choice } from '@/components';
import { useLeaveTypes } from './useLeaveTypes';

interface Props {
  selected: string;
  /** Given the type's id, or an empty text when the choice was taken away. */
  onSelect: (typeId: string) => void;
}

export const LeaveTypeSelection = ({ selected, onSelect }: Props) => (
  <Choice
    {...useLeaveTypes()}
    pill
    label="Leave Type"
    value={selected}
    onChange={onSelect}
    onClear={() => onSelect('')}
  />
);
