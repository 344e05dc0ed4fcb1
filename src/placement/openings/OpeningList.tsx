import { capitalised, formatDate } from '@/basics';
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

/** The least and the most that is offered. */
const ranges = [
  { value: '0-5', label: 'Up to 5 LPA' },
  { value: '5-10', label: '5 to 10 LPA' },
  { value: '10-', label: 'More than 10 LPA' },
];

const statusOf = ({ added_by_role, applicantsStatus }: Opening) => {
  if (added_by_role === 'learner') return { word: 'Self Added', tone: 'quiet' as const };
  return applicantsStatus ? stateOf(applicantsStatus) : undefined;
};

const renderOpening = (opening: Opening) => {
  const until = formatDate(opening.application_deadline ?? '', 'Do MMM YYYY');
  return (
    <PlacementCard
      title={opening.title}
      note={opening.organisationName}
      status={statusOf(opening)}
      facts={[
        { icon: 'briefcase', text: capitalised(opening.type) || 'NA' },
        { icon: 'map-marker-alt', text: opening.job_location || 'NA' },
        { icon: 'rupee-sign', text: opening.offered_ctc && `${opening.offered_ctc} LPA` },
        { icon: 'clock', text: until && `Application Deadline ${until}` },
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
          <Pill
            label="CTC"
            options={ranges}
            value={least || most ? `${least}-${most}` : ''}
            onChange={(range) => {
              const [from = '', to = ''] = range.split('-');
              choose({ least: from, most: to });
            }}
          />
        </>
      )}
      renderRow={renderOpening}
    />
  );
}
