import { useLoad } from '@/api';
import { Loaded, Picture, RadioButton, Screen, Text, TextField } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { TagsField } from '../../../lists/TagsField';
import { ThumbnailField } from '../../thumbnail/ThumbnailField';
import { Setting } from './Setting';
import { getSettings } from './settings';

const levels = [
  { label: 'Global', value: 'global' },
  { label: 'Institute', value: 'local' },
];

/** What a course is called, how it looks, and by what it is found. */
export default function ConfigureCourse() {
  const { courseId } = useParams<'ConfigureCourseScreen'>();
  const load = useLoad(getSettings(useAccount(), courseId));
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <Loaded load={load} count={6} height={72}>
        {(settings) => (
          <>
            <Setting
              name="title"
              label="Course Title"
              settings={settings}
              edit={(field) => <TextField multiline maxLength={150} {...field} />}
            />
            <Setting
              name="level"
              label="Course Level"
              settings={settings}
              show={(level) => (
                <Text>{levels.find(({ value }) => value === level)?.label ?? (level || '-')}</Text>
              )}
              edit={(field) => <RadioButton options={levels} {...field} />}
            />
            <Setting
              name="description"
              label="Course Overview"
              settings={settings}
              edit={(field) => <TextField multiline maxLength={1500} {...field} />}
            />
            <Setting
              name="thumbnail"
              label="Course Picture"
              settings={settings}
              show={(picture) => <Picture source={picture?.preview} width={160} height={90} radius={8} />}
              edit={(field) => <ThumbnailField {...field} />}
            />
            <Setting
              name="requirement"
              label="Requirement"
              settings={settings}
              edit={(field) => <TextField multiline {...field} />}
            />
            <Setting
              name="learning"
              label="What you'll learn"
              settings={settings}
              edit={(field) => <TextField multiline {...field} />}
            />
            <Setting
              name="textId"
              label="Course ID"
              settings={settings}
              edit={(field) => (
                <TextField autoCapitalize="none" note="Learners find the course by it." {...field} />
              )}
            />
            <Setting
              name="keywords"
              label="Keywords"
              settings={settings}
              show={(keywords) => <Text>{keywords.join(', ') || '-'}</Text>}
              edit={(field) => <TagsField placeholder="Type a keyword" {...field} />}
            />
          </>
        )}
      </Loaded>
    </Screen>
  );
}
