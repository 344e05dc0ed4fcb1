import type { Route } from '@/navigation';
import type { PeerQuestion } from './requests';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Peerlearning: undefined;
      StudentPeerlearning: undefined;
      QuestionDetailsScreen: { allValues: PeerQuestion };
      EditQuestionScreen: { value: PeerQuestion; question: string };
    }
  }
}

const shell = () => import('./PeerShell');

export const peerRoutes: Route[] = [
  { name: 'Peerlearning', load: shell },
  { name: 'StudentPeerlearning', load: shell },
  { name: 'QuestionDetailsScreen', title: 'Question', load: () => import('./QuestionPage') },
  { name: 'EditQuestionScreen', title: 'Edit Question', load: () => import('./EditQuestion') },
];
