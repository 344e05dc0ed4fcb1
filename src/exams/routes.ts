import type { Route } from '@/navigation';
import type { Id } from '@/storage';
import type { ExamFormItem } from './forms/examForms';
import type { Subject } from './subjects/requests';

interface OfSubject {
  itemValue: Subject;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      StudentPerformance: undefined;
      PerformanceTabNavigator: OfSubject;
      StartOnlineExamScreen: OfSubject & { examId: Id };
      ExamPerformanceScreen: {
        examId: Id;
        examname: string;
        examscore: Id;
        negativemarking: string;
      };
      ExamFormDashboard: undefined;
      ExamFormScreen: ExamFormItem;
      ResultAnalysis: undefined;
      ResultAnalysisForParent: undefined;
      OfflineExamList: OfSubject;
      OfflineExamListForParent: OfSubject;
    }
  }
}

const loadResults = () => import('./results/ResultAnalysis');
const loadMarks = () => import('./results/OfflineExamList');

export const examRoutes: Route[] = [
  {
    name: 'StudentPerformance',
    title: 'Online Exam',
    load: () => import('./online/StudentGroupwiseSubjectList'),
  },
  {
    name: 'PerformanceTabNavigator',
    title: 'Online Exam',
    load: () => import('./online/StudentExamScreen'),
  },
  {
    name: 'StartOnlineExamScreen',
    title: 'Online Exam',
    load: () => import('./online/StartOnlineExamScreen'),
  },
  {
    name: 'ExamPerformanceScreen',
    title: 'Exam Performance',
    load: () => import('./online/ExamPerformanceScreen'),
  },
  {
    name: 'ExamFormDashboard',
    title: 'Exam Forms',
    load: () => import('./forms/ExamFormDashboard'),
  },
  { name: 'ExamFormScreen', title: 'Exam Form', load: () => import('./forms/ExamFormScreen') },
  { name: 'ResultAnalysis', title: 'Result Analysis', load: loadResults },
  { name: 'ResultAnalysisForParent', title: 'Result Analysis', load: loadResults },
  { name: 'OfflineExamList', title: 'Result Analysis', load: loadMarks },
  { name: 'OfflineExamListForParent', title: ' Offline Exams', load: loadMarks },
];
