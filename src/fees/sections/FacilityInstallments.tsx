import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { FeePage } from '../area/FeePage';
import type { FeesConfiguration } from '../requests';
import { FacilityFeeSection } from './FacilityFeeSection';
import type { WantedInstallment } from './lateInstallment';
import { type Facility, facilities, feeSection } from './sections';

/** The learner's four sections on one page, one of them open. */
export function FacilityInstallments({ configuration }: { configuration: FeesConfiguration }) {
  const wanted = useRoute().params as WantedInstallment | undefined;
  const [known, setKnown] = useState(wanted);
  const [open, setOpen] = useState<Facility | undefined>(wanted?.late ?? 'academic');
  if (known !== wanted) {
    setKnown(wanted);
    if (wanted) setOpen(wanted.late);
  }
  return (
    <FeePage>
      {facilities.map((facility) => (
        <FacilityFeeSection
          key={facility}
          section={feeSection('learner', facility)}
          configuration={configuration}
          wanted={wanted?.late === facility ? wanted : undefined}
          open={facility === open}
          onOpen={() => setOpen(facility === open ? undefined : facility)}
        />
      ))}
    </FeePage>
  );
}
