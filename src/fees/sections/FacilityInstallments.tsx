import { useState } from 'react';
import { FeePage } from '../area/FeePage';
import type { FeesConfiguration } from '../requests';
import { FacilityFeeSection } from './FacilityFeeSection';
import { type Facility, facilities, feeSection } from './sections';

/** The learner's four sections on one page, one of them open. */
export function FacilityInstallments({ configuration }: { configuration: FeesConfiguration }) {
  const [open, setOpen] = useState<Facility | undefined>('academic');
  return (
    <FeePage>
      {facilities.map((facility) => (
        <FacilityFeeSection
          key={facility}
          section={feeSection('learner', facility)}
          configuration={configuration}
          open={facility === open}
          onOpen={() => setOpen(facility === open ? undefined : facility)}
        />
      ))}
    </FeePage>
  );
}
