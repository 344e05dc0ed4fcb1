import type { IconName } from '@/components';
import type { SubUnitType } from '../../content';

export interface FileOfKind {
  /** What the device offers. */
  types: string[];
  endings: string[];
  missing: string;
}

export interface SubUnitKind {
  name: string;
  icon: IconName;
  /** Its actions at the portal, for a new one and a known one. */
  actions: [add: string, update: string];
  /** As an addition names it; tests aren't named. */
  sentAs?: string;
  file?: FileOfKind;
  /** Whether its author says how long it takes. */
  timed?: boolean;
  titleHint: string;
  /** On the button, for a new one and a known one. */
  buttons: [add: string, update: string];
}

const upload: SubUnitKind['buttons'] = ['Upload', 'Upload'];
const titleHint = 'Add display name of the file';

/** The five kinds of sub-unit, in the order in which they are offered. */
export const subUnitKinds: Record<SubUnitType, SubUnitKind> = {
  'AUDIO-FILE': {
    name: 'Audio',
    icon: 'volume-up',
    actions: ['lms_addAudioTypeSubUnit', 'lms_updateAudioTypeSubunitDetails'],
    sentAs: 'audio',
    file: {
      types: ['audio/mpeg'],
      endings: ['mp3'],
      missing: 'Attach audio file before uploading',
    },
    timed: true,
    titleHint,
    buttons: upload,
  },
  'VIDEO-FILE': {
    name: 'Video',
    icon: 'video',
    actions: ['lms_addVideoTypeSubUnit', 'lms_updateVideoTypeSubunitDetails'],
    sentAs: 'video',
    file: {
      types: ['video/x-msvideo', 'video/mp4'],
      endings: ['mp4', 'avi'],
      missing: 'Attach video file before uploading',
    },
    timed: true,
    titleHint,
    buttons: upload,
  },
  FILE: {
    name: 'File',
    icon: 'file',
    actions: ['lms_addFileTypeSubUnit', 'lms_updateFileTypeSubunitDetails'],
    sentAs: 'file',
    file: {
      types: ['application/pdf', 'image/jpeg', 'image/svg+xml'],
      endings: ['pdf', 'jpg', 'jpeg', 'svg'],
      missing: 'Attach file file before uploading',
    },
    titleHint,
    buttons: upload,
  },
  URL: {
    name: 'URL',
    icon: 'link',
    actions: ['lms_addURLTypeSubUnit', 'lms_updateURLTypeSubunitDetails'],
    sentAs: 'URL',
    titleHint,
    buttons: ['Add', 'Update'],
  },
  TEST: {
    name: 'Test',
    icon: 'clipboard',
    actions: ['lms_addExamTypeSubUnit', 'lms_updateExamTypeSubUnitDetails'],
    titleHint: 'Add display name of the test',
    buttons: ['Create Test', 'Edit Test'],
  },
};
