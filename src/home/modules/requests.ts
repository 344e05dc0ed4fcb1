import { CommonServerLearnerAPI, makeApiCall, noConnection, type Reply, toLoad } from '@/api';
import { listIn } from '@/basics';
import type { Account } from '@/storage';
import type { ListedModule } from './modules';

/** The portal's modules in the order of their ids. */
const readModules = ({ data }: Reply): ListedModule[] =>
  listIn<Reply>(data).map((record) => ({
    moduleName: record.module_name ?? record.moduleName,
    icon: record.font_awesome_icon ?? record.icon,
    description: record.description,
    unreadItems: Number(record.unreadItems),
    options: record.options,
  }));

const noAnswer = noConnection.retrySnackbar;
const more = { onReturn: false, words: { offline: noAnswer, failed: noAnswer } };

export const getModuleDetails = ({ kind, instituteId, userId }: Account) =>
  kind === 'faculty'
    ? toLoad(
        makeApiCall.faculty,
        'api-app/summary/summaryModuleBookmark.php',
        'summary_getTotalModuleList',
        { iid: instituteId, facultyId: userId, userId },
        readModules,
        more,
      )
    : toLoad(
        kind === 'learner' ? CommonServerLearnerAPI.postApiCall : makeApiCall.parent,
        'api-app/helpDesk/employee/moduleInformation.php',
        'GetHelpDeskModuleList',
        {},
        readModules,
        more,
      );
