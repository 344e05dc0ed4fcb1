import { useState } from 'react';
import { capitalised, formatDate } from '@/basics';
import { Dialog, FilterPill, TextField } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { PlacementCard } from '../PlacementCard';
import { Pill, PlacementList } from '../PlacementList';
import { countOf, type Opening, stateOf } from '../records';
import { getOpenings, noOpeningFilter } from '../requests';

const types = [
  { value: 'job', label: 'Job' },
  { value: 'internship', label: 'Internship' },
];

const statusOf = ({ added_by_role, applicantsStatus }: Opening) => {
  if (added_by_role === 'learner') return { word: 'Self Added', tone: 'quiet' as const };
  return applicantsStatus ? stateOf(applicantsStatus) : undefined;
};

const renderOpening = (opening: Opening) => {
  const until = formatDate(opening.application_deadline, 'Do MMM YYYY');
  return (
    <PlacementCard
      title={opening.title}
      note={opening.organisationName}
      status={statusOf(opening)}
      facts={[
        { icon: 'briefcase', text: capitalised(opening.type) || 'NA' },
        { icon: 'map-marker-alt', text: opening.job_location || 'NA' },
        { icon: 'rupee-sign', text: opening.offered_ctc && `${opening.offered_ctc} LPA` },
        { icon: 'clock', text: until && `Application Deadline ${until}`, tone: 'red' },
      ]}
      files={countOf(opening.attachmentsCount, opening.applicantsAttachmentCount)}
      onPress={() =>
        void go(statusOf(opening) ? 'openingDetailsApprove' : 'openingDetailsApply', { item: opening })
      }
    />
  );
};

/** Jobs and internships. */
export default function OpeningList() {
  const account = useAccount();
  return (
    <PlacementList
      tab="Opening"
      start={noOpeningFilter}
      list={(filter) => getOpenings(account, filter)}
      notApplied="not appiled"
      filters={({ type, least, most }, choose) => (
        <>
          <Pill label="Type" options={types} value={type} onChange={(picked) => choose({ type: picked })} />
          <PayPill least={least} most={most} onChange={choose} />
        </>
      )}
      renderRow={renderOpening}
    />
  );
}

type Pay = Pick<typeof noOpeningFilter, 'least' | 'most'>;

const payText = ({ least, most }: Pay) => {
  if (least && most) return `${least} to ${most} LPA`;
  if (least) return `${least} LPA or more`;
  return most && `Up to ${most} LPA`;
};

/** The least and the most that is offered. */
function PayPill({ onChange, ...pay }: Pay & { onChange: (pay: Pay) => void }) {
  const [typed, setTyped] = useState<Pay>();
  const close = () => setTyped(undefined);
  const field = (name: keyof Pay) => ({
    keyboardType: 'decimal-pad' as const,
    value: typed?.[name] ?? '',
    onChange: (text: string) => typed && setTyped({ ...typed, [name]: text.trim() }),
  });
  return (
    <>
      <FilterPill
        label="CTC"
        text={payText(pay)}
        placeholder="Any"
        icon="chevron-down"
        onPress={() => setTyped(pay)}
        onClear={() => onChange({ least: '', most: '' })}
      />
      <Dialog
        open={typed !== undefined}
        title="CTC"
        onClose={close}
        action={{
          label: 'Apply',
          onPress: () => {
            if (typed) onChange(typed);
            close();
          },
        }}
      >
        <TextField label="Minimum CTC (LPA)" {...field('least')} />
        <TextField label="Maximum CTC (LPA)" {...field('most')} />
      </Dialog>
    </>
  );
}
