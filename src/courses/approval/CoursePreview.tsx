/*
 * Loads a written course by the id in the route and hands it to CourseReview without choosable
 * names or a footer, so nothing can be decided here.
 */
import { useLoad } from '@/api';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { getWrittenCourse } from '../player/requests';
import { CourseReview } from './CourseReview';

/** The course as it stands, for its author. */
export default function CoursePreview() {
  const { courseId } = useParams<'CoursePreviewScreen'>();
  const load = useLoad({ ...getWrittenCourse(useAccount(), courseId), onReturn: true });
  return <CourseReview courseId={courseId} load={load} />;
}
