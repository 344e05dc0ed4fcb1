import type { ReactNode } from 'react';
import { confirm } from '@/basics';
import { Menu } from '@/components';
import { bulkMarking, type Class, type Marking } from '../model/attendance';
import { MarkByName } from './MarkByName';

type Item = Parameters<typeof Menu>[0]['items'][number];

interface Props {
  known: Class;
  /** As the portal holds it. */
  attendance?: string;
  mark: (change: (marking: Marking) => Marking) => void;
  /** Some marks aren't saved yet. */
  unsaved: boolean;
  discard: () => void;
  readOnly: boolean;
  /** Further things to do, at the top. */
  items?: Item[];
  /** Further buttons, before the menu. */
  children?: ReactNode;
}

/** What marks many students at once, at the right end of a header. */
export function MarkingTools({
  known,
  attendance,
  mark,
  unsaved,
  discard,
  readOnly,
  items = [],
  children,
}: Props) {
  const ifSure = async (change: () => void) => {
    const message = 'The marks that are not saved yet will be lost.';
    if (!unsaved || (await confirm({ message, yes: 'Continue', no: 'Cancel' }))) change();
  };
  const bulk = (label: string, icon: string, change: (now: Marking) => Marking): Item => ({
    label,
    icon,
    onPress: () => void ifSure(() => mark(change)),
  });
  const bulkItems = [
    bulk('Mark All Present', 'user-check', (now) => bulkMarking.allPresent(now, known)),
    bulk('Mark All Absent', 'user-times', (now) => bulkMarking.allAbsent(now, known)),
    // Where the device saw nobody, it wasn't there: nobody is absent for that.
    ...(known.sources.biometric.length > 0
      ? [bulk('Consider Biometric Attendance', 'fingerprint', (now) => bulkMarking.biometric(now, known))]
      : []),
    bulk('Consider Online Attendance', 'globe', (now) => bulkMarking.online(now, known, attendance)),
    ...(unsaved
      ? [{ label: 'Discard Unsaved Marks', icon: 'undo', danger: true, onPress: () => void ifSure(discard) }]
      : []),
  ];
  const all = readOnly ? items : [...items, ...bulkItems];
  return (
    <>
      {!readOnly && known.students.length > 1 && <MarkByName known={known} mark={mark} />}
      {children}
      {all.length > 0 && <Menu label="Options" items={all} />}
    </>
  );
}
