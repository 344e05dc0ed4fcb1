import { useLoad } from '@/api';
import { FilterPeriod, optionsFrom } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { PlacementCard } from '../PlacementCard';
import { Pill, PlacementList } from '../PlacementList';
import { countOf, isApplied, stateOf, type Training } from '../records';
import { getCategories, getTrainings, noTrainingFilter } from '../requests';

const renderTraining = (training: Training) => {
  const [day, time] = (training.Date ?? '').split('|');
  return (
    <PlacementCard
      title={training.Title}
      note={training.organization_name}
      status={isApplied(training) ? stateOf(training.Applied) : undefined}
      facts={[
        { icon: 'tag', text: training.Category },
        { icon: 'calendar-alt', text: day?.trim() || 'NA' },
        { icon: 'clock', text: time?.trim() || 'NA' },
      ]}
      files={countOf(training.attachmentCount, training.participantsAttachmentCount)}
      onPress={() =>
        void go(isApplied(training) ? 'trainingDetailsApprove' : 'trainingDetailsApply', { item: training })
      }
    />
  );
};

/** Courses, talks and exercises on the way to a job. */
export default function TrainingList() {
  const account = useAccount();
  const categories = useLoad(getCategories(account));
  return (
    <PlacementList
      tab="Training"
      start={noTrainingFilter}
      list={(filter) => getTrainings(account, filter)}
      notApplied="not applied"
      filters={({ category, from, to }, choose) => (
        <>
          <Pill
            label="Category"
            {...optionsFrom(categories)}
            value={category}
            onChange={(picked) => choose({ category: picked })}
          />
          <FilterPeriod
            from={from}
            to={to}
            onFrom={(day) => choose({ from: day })}
            onTo={(day) => choose({ to: day })}
          />
        </>
      )}
      renderRow={renderTraining}
    />
  );
}
