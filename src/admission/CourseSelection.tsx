import { type Load, useLoad } from '@/api';
import { Card, Choice, Loaded, type TickNode, TickTree } from '@/components';
import { useAccount } from '@/storage';
import type { Values } from './answers';
import { changeTemplate, templateIn, tick, ticksIn } from './courses';
import type { CourseSection, FormPage } from './records';
import { getTemplates } from './requests';

interface Props {
  courses: NonNullable<FormPage['courses']>;
  sections: Load<CourseSection[]>;
  values: Values;
  onChange: (change: Values) => void;
}

const limits = ({ least, most }: CourseSection) => `MAX - ${most ?? ''}  MIN - ${least}`;

/** The courses of one of the institute's templates; a ticked course may bring in further ones. */
export function CourseSelection({ courses, sections, values, onChange }: Props) {
  const templates = useLoad(getTemplates(useAccount()));
  const template = templateIn(values);
  const known = sections.value ?? [];
  const ticks = ticksIn(values, known);

  const nodesOf = (section: CourseSection): TickNode[] =>
    section.courses.map((course) => {
      const isTicked = ticks.includes(course.key);
      const below = isTicked ? course.below : undefined;
      return {
        id: course.key,
        label: course.name,
        checked: isTicked,
        onTick: () => onChange(tick(values, known, course)),
        ...(below && {
          note: `${below.name}  ${limits(below)}`,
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
                nodes={all.map((section) => ({
                  id: section.id,
                  label: section.name,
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
