import { useState } from 'react';
import { View } from 'react-native';
import { usePagedList } from '@/api';
import { Button, Filters, List, PageTitle, Screen, space } from '@/components';
import { go, type RouteParams } from '@/navigation';
import { useAccount } from '@/storage';
import { LearnerCard } from './LearnerCard';
import { getLearners } from './learners';

const scopes = [
  { value: 'institute' as const, label: 'Institute' },
  { value: 'global' as const, label: 'Global' },
];

/** Those who have enrolled themselves, and the way to the form that they fill in for it. */
export function EnrolledLearners({ courseId, courseTitle }: RouteParams['LearnersTopNavigatorScreen']) {
  const [scope, setScope] = useState<'institute' | 'global'>('institute');
  const learners = usePagedList(getLearners(useAccount(), courseId, scope));
  return (
    <Screen ownScroll>
      <List
        {...learners}
        emptyText="No learner have enrolled for this course."
        header={
          <View style={{ gap: space.small }}>
            <PageTitle text={courseTitle} />
            <Button
              kind="tint"
              full
              icon="clipboard-list"
              label="Customize Registration Form"
              onPress={() => void go('RegistrationFormScreen', { courseId, courseTitle })}
            />
            <Filters
              label="Enrolled from"
              options={scopes}
              value={scope}
              onChange={setScope}
              onAgain={() => void learners.refresh()}
            />
          </View>
        }
        renderRow={(learner) => <LearnerCard learner={learner} enrolled={scope} />}
      />
    </Screen>
  );
}
