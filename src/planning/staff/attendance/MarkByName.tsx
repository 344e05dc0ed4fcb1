import { useState } from 'react';
import { View } from 'react-native';
import { showToastMessage } from '@/basics';
import { Button, Dialog, dialogStyles, TextField } from '@/components';
import { IconButton } from '../../shared/IconButton';
import { type Class, type Marking, markedByName } from '../model/attendance';
import { studentsNamed } from '../model/students';

interface Props {
  known: Class;
  mark: (change: (marking: Marking) => Marking) => void;
}

function say(count: number, unknown: string[]) {
  const names = unknown.join(', ');
  if (count === 0) {
    showToastMessage('fail', 'Failed to Update', `Students not found for entered ${names} values.`);
    return;
  }
  const missing = names && `No match found for: ${names}.`;
  showToastMessage(
    'success',
    'Attendance Updated',
    `Attendance updated for ${count} student${count > 1 ? 's' : ''}. ${missing} Click Update Attendance or Mark as Complete button to apply the changes.`,
  );
}

/** Marks students whose roll numbers are called out: typed in one go instead of looked for. */
export function MarkByName({ known, mark }: Props) {
  const [open, setOpen] = useState(false);
  const [typed, setTyped] = useState('');
  const markAs = (as: 'Present' | 'Absent') => {
    const { ids, unknown } = studentsNamed(typed, known.students);
    setOpen(false);
    say(ids.length, unknown);
    if (ids.length === 0) return;
    setTyped('');
    mark((now) => markedByName(now, ids, as, known));
  };
  return (
    <>
      <IconButton label="Mark by roll number" icon="user-times" onPress={() => setOpen(true)} />
      <Dialog
        open={open}
        onClose={() => setOpen(false)}
        title="Mark by roll number"
        footer={
          <View style={dialogStyles.buttons}>
            <Button full label="Mark Absent" onPress={() => markAs('Absent')} />
            <Button full kind="tint" label="Mark Present" onPress={() => markAs('Present')} />
          </View>
        }
      >
        <TextField
          autoFocus
          label="Roll numbers, user names or PRNs, with commas between"
          placeholder="12, 17, 23"
          autoCapitalize="none"
          value={typed}
          onChange={setTyped}
          onSubmit={() => markAs('Absent')}
        />
      </Dialog>
    </>
  );
}
