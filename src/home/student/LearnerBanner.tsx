import { decodedName } from '@/basics';
import { go } from '@/navigation';
import { academicYearLabel, filled, useStored } from '@/storage';
import { BannerChip } from '../BannerChip';
import { PersonBanner } from '../PersonBanner';

export function LearnerBanner() {
  const stored = useStored();
  const { firstName, lastName, studentTextId } = stored.studentData ?? {};
  const name = `${decodedName(firstName)} ${decodedName(lastName)}`.trim();
  const year = academicYearLabel(stored);
  return (
    <PersonBanner
      name={name.charAt(0).toUpperCase() + name.slice(1)}
      lines={[studentTextId]}
      onProfile={() => void go('StudentPersonlize')}
    >
      {filled(year) && (
        <BannerChip text={year} label={`Academic year ${year}`} onPress={() => void go('StudentSettings')} />
      )}
    </PersonBanner>
  );
}
