/*
 * Lists the courses that can be taken, page by page, with filters and tag shortcuts. Two filters
 * live side by side: the one in asked drives the request, title and empty text, while the other is
 * the draft edited in the filter panel. Route parameters set up the first request. After that, ask
 * is the way a new request starts, whether from the panel or from a tag, and it brings both
 * filters back in line. A press on a course opens its overview under the route name for the
 * account.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLastKnown, useLoad, usePagedList } from '@/api';
import { plainText } from '@/basics';
import { Button, Choice, Filters, List, Screen, Section, Status, space, Text } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { CourseCard } from '../lists/CourseCard';
import { TagsField } from '../lists/TagsField';
import { getInstituteStaff } from '../requests';
import { CourseFilters, countFilters } from '../syllabus/CourseFilters';
import { namesFor } from './namesFor';
import {
  type CatalogueFilter,
  type CountedCourses,
  type CourseToTake,
  getCatalogue,
  type LearningStatus,
  noCatalogueFilter,
} from './requests';

/**
 * The labels appear in the panel, and also in the title and the empty text through nameOf.
 */
const statuses: { value: LearningStatus; label: string }[] = [
  { value: 'in-progress', label: 'In progress' },
  { value: 'completed', label: 'Completed' },
  { value: 'not-yet-started', label: 'Not yet started' },
];
const levels = [
  { value: 'global', label: 'Global' },
  { value: 'local', label: 'Institute' },
];
/**
 * Gives undefined when no status is chosen, which lets titleOf fall through to the level.
 */
const nameOf = (status: LearningStatus) => statuses.find(({ value }) => value === status)?.label;

/**
 * The order matters, as several of these can be set at once: onlyInstitute beats
 * totalAssignedCourse, and both beat the status. A status of "completed" with neither flag gives
 * "Completed", even at the global level.
 */
function titleOf({ status, level, onlyInstitute, totalAssignedCourse }: CatalogueFilter & CountedCourses) {
  if (onlyInstitute) return 'My Institute Courses';
  if (totalAssignedCourse) return 'My Learning';
  return nameOf(status) ?? (level === 'global' ? 'Global Courses' : 'Courses');
}

/**
 * The double negation turns an empty status into false. React Native refuses a bare string outside
 * a Text.
 */
const Facts = ({ course }: { course: CourseToTake }) => (
  <>
    <View>
      <Text>{course.createdByName}</Text>
      <Text tone="quiet">{plainText(course.instituteName)}</Text>
    </View>
    <View style={styles.facts}>
      <Text tone="quiet" style={styles.learners}>
        <Text kind="strong" tone="blue">
          {course.enrolledUsers}
        </Text>
        {' Enrolled learners'}
      </Text>
      <Text tone="quiet">₹ Free</Text>
      {!!course.learnerProgressStatus && <Status word={course.learnerProgressStatus} />}
    </View>
  </>
);

/**
 * Everything that determines the current request, kept in one state so that its parts change
 * together.
 */
interface Asked {
  filter: CatalogueFilter;
  /**
   * The route parameters other than type and level. Applying or clearing the panel empties them;
   * choosing a tag keeps them.
   */
  counted: CountedCourses;
  /** Whether the user has chosen the filter. */
  applied: boolean;
}

/** The courses that somebody may take. */
export default function LearningCourseList() {
  const { type = '', level = '', ...counted } = useParams<'LearningCourseListScreen'>() ?? {};
  const account = useAccount();
  // Clearing the panel returns to this filter: it restores the status from the route, but not the
  // level, which goes only into the first request.
  const atFirst: CatalogueFilter = { ...noCatalogueFilter, status: type };
  const [asked, setAsked] = useState<Asked>({ filter: { ...atFirst, level }, counted, applied: false });
  // The draft. Closing the panel without applying keeps it for the next opening, but choosing a
  // tag overwrites it.
  const [filter, setFilter] = useState(asked.filter);
  const [filtering, setFiltering] = useState(false);
  // The instructors are needed only in the panel, so they are not asked for until it opens.
  const staff = useLoad({ ...getInstituteStaff(account), when: filtering });
  const courses = usePagedList(getCatalogue(account, asked.filter, asked.counted));
  const { status, tags } = asked.filter;
  // Chosen tags come first and stay visible even if the list's own tags lack them. The Set drops
  // repeats and keeps the first place: "art" chosen, with "math" and "art" known, gives art, math.
  const shownTags = [...new Set([...tags, ...(useLastKnown(courses.beside) ?? [])])];
  // Status and tags count once each, however many tags there are: a status and three tags add 2 to
  // what countFilters finds.
  const filters = countFilters(asked.filter) + [status, tags].filter(({ length }) => length > 0).length;

  // Trims the tags, so " art " is requested as "art". Parts of asked not named in more stay as
  // they were, which is how a tag press keeps counted and applied.
  const ask = (chosen: CatalogueFilter, more: Partial<Asked>) => {
    const wanted = { ...chosen, tags: chosen.tags.map((tag) => tag.trim()) };
    setFiltering(false);
    setFilter(wanted);
    setAsked({ ...asked, ...more, filter: wanted });
  };
  // Applied filters or tags take precedence over the status, because the status alone would then
  // not explain an empty list.
  const emptyText = () => {
    if (asked.applied || tags.length > 0) return 'No course available as per applied filters.';
    return status
      ? `No course available for selected status - ${nameOf(status)}`
      : 'No courses are available.';
  };

  // A tag is marked only when it is the sole one; with two chosen in the panel, none is. Pressing
  // a tag replaces all chosen tags instead of adding to them.
  return (
    <Screen ownScroll>
      <List
        {...courses}
        emptyText={emptyText()}
        header={
          <Section
            title={titleOf({ ...asked.filter, ...asked.counted })}
            action={
              <Button
                kind="plain"
                icon="sort-amount-up-alt"
                label={filters > 0 ? `Filters (${filters})` : 'Filters'}
                onPress={() => setFiltering(true)}
              />
            }
          >
            {shownTags.length > 0 && (
              <Filters
                label="Trending tags"
                options={shownTags.map((tag) => ({ value: tag, label: tag }))}
                value={tags.length === 1 ? (tags[0] ?? '') : ''}
                onChange={(tag) => ask({ ...asked.filter, tags: [tag] }, {})}
                onAgain={() => ask({ ...asked.filter, tags: [] }, {})}
              />
            )}
          </Section>
        }
        renderRow={(course) => (
          <CourseCard
            course={course}
            onPress={() => void go(namesFor(account).overview, { courseId: course.courseId })}
          >
            <Facts course={course} />
          </CourseCard>
        )}
      />
      <CourseFilters
        open={filtering}
        value={filter}
        onChange={setFilter}
        onClose={() => setFiltering(false)}
        onApply={() => ask(filter, { counted: {}, applied: true })}
        onClear={() => ask(atFirst, { counted: {}, applied: false })}
        levels={levels}
        instructors={{ ...staff, options: staff.value ?? [], retry: staff.refresh }}
        subjects="taught"
      >
        <Choice
          label="Status"
          options={statuses}
          value={filter.status || undefined}
          onChange={(chosen) => setFilter({ ...filter, status: chosen })}
          onClear={() => setFilter({ ...filter, status: '' })}
        />
        <TagsField
          label="Tags"
          value={filter.tags}
          onChange={(typed) => setFilter({ ...filter, tags: typed })}
        />
      </CourseFilters>
    </Screen>
  );
}

/**
 * learners grows to fill the row and so pushes the price and status to its end; on narrow screens
 * they wrap.
 */
const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.medium },
  learners: { flexGrow: 1 },
});
