import { TabBar } from '@/components/Tabs';
import type { SemesterGroup } from './subjects';

interface Props {
  semesters: SemesterGroup[];
  semester?: SemesterGroup;
  selectSemister: (semester: SemesterGroup) => void;
}

/** The strip of semesters above a learner's subjects and lectures. */
export function SemesterTab({ semesters, semester, selectSemister }: Props) {
  if (semesters.length === 0) return null;
  return (
    <TabBar
      tabs={semesters.map(({ groupid, groupname }) => ({ name: String(groupid), label: groupname }))}
      value={semester && String(semester.groupid)}
      onChange={(id) => {
        const chosen = semesters.find(({ groupid }) => String(groupid) === id);
        if (chosen) selectSemister(chosen);
      }}
    />
  );
}
