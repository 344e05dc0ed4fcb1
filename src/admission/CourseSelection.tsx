import { type Load, useLoad } from '@/api';
import { textIn } from '@/basics';
import { Card, Choice, Loaded, type TickNode, TickTree } from '@/components';
import { useAccount } from '@/storage';
import type { Values } from './answers';
import { changeTemplate, sectionBelow, tick, ticksIn } from './courses';
import type { Course, CourseSection, FormPage } from './records';
import { getTemplates } from './requests';

interface Props {
  courses: NonNullable<FormPage['courses']>;
  sections: Load<CourseSection[]>;
  values: Values;
  onChange: (change: Values) => void;
}

const limits = ({ minComponent, maxComponent }: CourseSection) =>
  `MAX - ${maxComponent ?? ''}  MIN - ${minComponent ?? ''}`;

/** The courses of one of the institute's templates; a ticked course may bring in further ones. */
export function CourseSelection({ courses, sections, values, onChange }: Props) {
  const templates = useLoad(getTemplates(useAccount()));
  const template = textIn(values.template);
  const known = sections.value ?? [];
  const ticks = ticksIn(values, known);

  const nodesOf = (section: CourseSection): TickNode[] =>
    Object.values(section.components ?? {}).map((course: Course) => {
      const isTicked = ticks.includes(textIn(course.uniqueId));
      const below = isTicked ? sectionBelow(course) : undefined;
      return {
        id: course.uniqueId,
        label: textIn(course.courseName) || textIn(section.sectionName),
        checked: isTicked,
        onTick: () => onChange(tick(values, known, course)),
        ...(below && {
          note: `${below.sectionName ?? ''}  ${limits(below)}`,
          children: nodesOf(below),
          startsOpen: true,
        }),
      };
    });

  return (
    <>
      <Choice
        label="Course Template"
        placeholder="Select Course Template."
        loading={templates.loading}
        failed={templates.failed}
        retry={templates.refresh}
        options={(templates.value ?? []).filter(({ value }) => courses.templates.includes(value))}
        value={template}
        onChange={(chosen) => onChange(changeTemplate(values, known, chosen))}
      />
      {template !== '' && (
        <Loaded load={sections}>
          {(all) => (
            <Card>
              <TickTree
                nodes={all
                  .filter(({ components }) => Object.keys(components ?? {}).length > 0)
                  .map((section) => ({
                    id: section.uniqueId,
                    label: textIn(section.sectionName),
                    note: limits(section),
                    children: nodesOf(section),
                  }))}
              />
            </Card>
          )}
        </Loaded>
      )}
    </>
  );
}
