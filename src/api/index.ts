export {
  type Accept,
  acceptStatus,
  acceptTrue,
  ask,
  CheckConnectivity,
  isDone,
  isRefused,
  Problem,
  sayProblem,
  type Words,
} from './ask';
export * from './clients';
export {
  AppStateChange,
  getCurrentServerTime,
  instituteNow,
  parseServerTime,
  useInstituteTime,
  useServerTime,
} from './clock';
export { commonAPICall } from './commonAPICall';
export { allRows, findInTurn, findRow, firstRows, joinedRows, orNone, toRow } from './findRow';
export { foundNew } from './foundNew';
export { inTime } from './inTime';
export { orderedEntries, orderedRecords, recordsWithId } from './lists';
export type { PagedList } from './pages';
export { queryClient } from './queryClient';
export { changeRows, reload } from './reload';
export { onSessionEnd } from './renewal';
export type { ApiCallResult, Reply } from './result';
export { type FileToSend, type Request, send, wait } from './send';
export { listWith, together } from './together';
export { toList } from './toList';
export { toLoad } from './toLoad';
export { tracing } from './tracing';
export { type Action, notSure, readFirst, useAction } from './useAction';
export { useFront } from './useFront';
export { useLastKnown } from './useLastKnown';
export { type Load, queryKeyOf, readNow, type ToLoad, useLoad } from './useLoad';
export { usePagedList } from './usePagedList';
export { useReturn } from './useReturn';
export { useUploadProgress, type Watched } from './useUploadProgress';
export { commonWords, noConnection, snackbarWords } from './words';
