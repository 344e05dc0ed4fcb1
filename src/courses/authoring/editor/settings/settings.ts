import type { Reply } from '@/api';
import { idsIn } from '@/basics';
import type { Account, Id } from '@/storage';
import { texts } from '../../../records';
import { askLms, lmsLoad } from '../../../requests';
import type { CoursePicture } from '../../thumbnail/ThumbnailField';
import { contentsChanges, inCourse } from '../requests';

/** What a course says about itself; each is saved for itself. */
export interface CourseSettings {
  title: string;
  /** "global", or "local" for the institute alone. */
  level: string;
  description: string;
  thumbnail?: CoursePicture;
  requirement: string;
  /** By which learners find the course; no two have the same. */
  textId: string;
  learning: string;
  keywords: string[];
}

export type SettingName = keyof CourseSettings;

const settingsAction = 'lms_getCourseDetailsToConfigure';

const readSettings = ({ data }: Reply): CourseSettings => {
  const { name, thumbnailFile, courseRequirement, courseTextId, userLearning, ...known } = texts(
    data,
    'name',
    'level',
    'description',
    'thumbnailFile',
    'courseRequirement',
    'courseTextId',
    'userLearning',
  );
  return {
    ...known,
    title: name,
    thumbnail: thumbnailFile ? { preview: thumbnailFile } : undefined,
    requirement: courseRequirement,
    textId: courseTextId,
    learning: userLearning,
    keywords: idsIn(data?.courseTags),
  };
};

export const getSettings = (account: Account, courseId: Id) =>
  lmsLoad(account, settingsAction, { course_id: courseId }, readSettings);

/** Everything that shows what a course is called and how it looks. */
export const settingChanges = [settingsAction, ...contentsChanges, 'lms_getMyCoursesList'];

const keys: Record<SettingName, string> = {
  title: 'course_title',
  level: 'course_level',
  description: 'course_description',
  thumbnail: 'course_thumbnail',
  requirement: 'course_requirement',
  textId: 'courseText_id',
  learning: 'course_learning',
  keywords: 'course_keywords',
};

export function saveSetting<Name extends SettingName>(
  account: Account,
  courseId: Id,
  name: Name,
  value: CourseSettings[Name],
) {
  const picture = name === 'thumbnail' ? (value as CoursePicture) : undefined;
  return askLms(account, 'lms_ConfigureCourse', {
    ...inCourse(account, courseId),
    updated_by: account.userId,
    configuration_key: keys[name],
    value: picture ? '' : String(value),
    extension: picture?.extension ?? '',
    file: picture?.base64 ?? '',
  });
}
