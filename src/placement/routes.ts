import type { Route } from '@/navigation';
import type { OpenedOpening } from './openings/OpeningPage';
import type { OpeningDetails, Organization, Training } from './records';
import type { AssignedProfile } from './requests';
import type { OpenedTraining } from './trainings/TrainingPage';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      TrainingBottomNavigator: object | undefined;
      completeProfile: AssignedProfile;
      openingDetailsApply: OpenedOpening;
      openingDetailsApprove: OpenedOpening;
      AddOpening: { selectedOrg: Organization; openingDetails?: undefined } | undefined;
      EditOpening: { openingDetails: OpeningDetails; selectedOrg?: Organization };
      OrganizationList: { route: 'AddOpening' | 'EditOpening'; openingDetails?: OpeningDetails };
      AddOrganization: undefined;
      trainingDetailsApply: OpenedTraining;
      trainingDetailsApprove: OpenedTraining;
      AddTraining: undefined;
      EditTraining: { trainingDetails: Training };
    }
  }
}

const opening = () => import('./openings/OpeningPage');
const openingForm = () => import('./openings/OpeningForm');
const training = () => import('./trainings/TrainingPage');
const trainingForm = () => import('./trainings/TrainingForm');

export const placementRoutes: Route[] = [
  {
    name: 'TrainingBottomNavigator',
    load: () => import('./PlacementShell'),
    tabs: ['Training', 'Opening', 'Interview'],
  },
  { name: 'completeProfile', title: 'Placement Profile', load: () => import('./profile/ProfileForm') },
  { name: 'openingDetailsApply', title: 'Opening', load: opening },
  { name: 'openingDetailsApprove', title: 'Opening', load: opening },
  { name: 'AddOpening', title: 'Add Opening', load: openingForm },
  { name: 'EditOpening', title: 'Edit Opening', load: openingForm },
  { name: 'OrganizationList', title: 'Organisation', load: () => import('./openings/OrganizationList') },
  { name: 'AddOrganization', title: 'Add Organization', load: () => import('./openings/AddOrganization') },
  { name: 'trainingDetailsApply', title: 'Training', load: training },
  { name: 'trainingDetailsApprove', title: 'Training', load: training },
  { name: 'AddTraining', title: 'Add Training', load: trainingForm },
  { name: 'EditTraining', title: 'Edit Training', load: trainingForm },
];
