import type { FlashListRef } from '@shopify/flash-list';
import { useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import {
  Button,
  corners,
  Filters,
  List,
  Loaded,
  Screen,
  SearchField,
  Section,
  SideScroller,
  space,
  Text,
} from '@/components';
import welcome from '@/images/LMS/lms.png';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { CourseFilters, countFilters, noFilter } from '../syllabus/CourseFilters';
import { CourseRow, PopularCourse } from './CourseCards';
import {
  type CourseSummary,
  type CoursesWanted,
  getAllCourses,
  getInstructors,
  getTopCourses,
} from './courseLists';

const categoriesList = [
  'Music',
  'Entertainment',
  'Development',
  'Marketing',
  'Business',
  'IT & Software',
  'Design',
  'Teaching & Academics',
  'Finance & Accounting',
  'Office Productivity',
  'Personal Development',
  'Lifestyle',
  'Photography & Video',
  'Health & Fitness',
].map((category) => ({ label: category, value: category }));

const levels = [
  { value: 'global', label: 'Global' },
  { value: 'local', label: 'Local' },
];

const atFirst: CoursesWanted = { courseName: '', selectedCategory: '', limit: 25, ...noFilter };
const afterReset: CoursesWanted = { ...atFirst, limit: 10 };

const openCourse = ({ course_id }: CourseSummary) => void go('CourseDetails', { courseId: course_id });

/** All courses that a learner may take, the most popular ones first. */
export default function Courses() {
  const account = useAccount();
  const [wanted, setWanted] = useState(atFirst);
  const [filter, setFilter] = useState(noFilter);
  const [filtering, setFiltering] = useState(false);
  const [search, setSearch] = useState<string>();
  const instructors = usePagedList({ ...getInstructors(account, search ?? ''), when: search !== undefined });
  const popular = useLoad(getTopCourses(account));
  const courses = usePagedList(getAllCourses(account, wanted));

  const list = useRef<FlashListRef<CourseSummary>>(null);
  const choicesAt = useRef(0);
  /** What was found comes into view, under what was chosen. */
  const ask = (some: Partial<CoursesWanted>) => {
    setWanted({ ...wanted, ...filter, ...some });
    list.current?.scrollToOffset({ offset: choicesAt.current, animated: true });
  };
  const reset = () => {
    setFiltering(false);
    setFilter(noFilter);
    void popular.refresh();
    if (JSON.stringify(wanted) === JSON.stringify(afterReset)) void courses.refresh();
    else setWanted(afterReset);
  };

  const filters = countFilters(wanted);
  return (
    <Screen ownScroll>
      <List
        {...courses}
        ref={list}
        refresh={reset}
        emptyText="Courses Not Found."
        header={
          <View style={{ gap: space.page }}>
            <Image source={welcome} resizeMode="cover" style={styles.welcome} />
            <Text kind="title" role="heading">
              Unlock the door to endless possibilities!
            </Text>
            <Text tone="quiet">
              Discover skill elevation with a click! Explore our curated courses for instant learning and
              personal growth. Start your journey to excellence now.
            </Text>
            {popular.value?.length !== 0 && (
              <Section title="Popular Courses in Learning">
                <Loaded load={popular} count={1} height={170}>
                  {(found) => (
                    <SideScroller style={styles.sideways} contentContainerStyle={styles.popular}>
                      {found.map((course) => (
                        <PopularCourse
                          key={course.course_id}
                          course={course}
                          onPress={() => openCourse(course)}
                        />
                      ))}
                    </SideScroller>
                  )}
                </Loaded>
              </Section>
            )}
            <View
              style={{ gap: space.page }}
              onLayout={({ nativeEvent }) => {
                choicesAt.current = nativeEvent.layout.y;
              }}
            >
              <Section
                title="Categories"
                action={
                  !!wanted.selectedCategory && (
                    <Button kind="plain" label="Clear" onPress={() => ask({ selectedCategory: '' })} />
                  )
                }
              >
                <Filters
                  label="Categories"
                  options={categoriesList}
                  value={wanted.selectedCategory}
                  onChange={(selectedCategory) => ask({ selectedCategory })}
                  onAgain={() => void courses.refresh()}
                />
              </Section>
              <View style={styles.search}>
                <View style={{ flex: 1 }}>
                  <SearchField
                    placeholder="Search by course name"
                    value={wanted.courseName}
                    onChange={(courseName) => ask({ courseName })}
                  />
                </View>
                <Button
                  kind="tint"
                  icon="sort-amount-up-alt"
                  label={filters > 0 ? `Filters (${filters})` : 'Filters'}
                  onPress={() => setFiltering(true)}
                />
              </View>
            </View>
          </View>
        }
        renderRow={(course) => <CourseRow course={course} onPress={() => openCourse(course)} />}
      />
      <CourseFilters
        open={filtering}
        value={filter}
        onChange={setFilter}
        onClose={() => setFiltering(false)}
        onApply={() => {
          setFiltering(false);
          ask({});
        }}
        onClear={reset}
        levels={levels}
        instructors={{ ...instructors, options: instructors.rows, onSearch: setSearch }}
        subjects="planned"
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  welcome: { width: '100%', height: undefined, aspectRatio: 2, borderRadius: corners.card },
  sideways: { marginHorizontal: -space.page },
  popular: { paddingHorizontal: space.page, gap: space.medium },
  search: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
