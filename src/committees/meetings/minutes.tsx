/*
 * Loads the minutes of one meeting, as text, attachments and photos, and shows the files among
 * them. `getMinutes` turns both kinds of file into one shape through `filesOf`, so `MinutesFiles`
 * can list them together.
 */
import { toLoad } from '@/api';
import { textIn } from '@/basics';
import { Attachments } from '@/components';
import type { Account, Id } from '@/storage';
import { call, listWords, script } from '../requests';

export const minutesAction = 'getIndividualMeetingDetails';

interface StoredFile {
  /** By which it is taken away: an attachment's id, a photo's stored name. */
  id: Id;
  name: string;
  uri: string;
}

export interface Minutes {
  text: string;
  files: StoredFile[];
  photos: StoredFile[];
}

interface FileRecord {
  attachment_id?: Id;
  attachment_name?: string;
  attachment_path?: string;
}

/**
 * The keys of `records` are dropped and its values kept in their order; a missing object gives an
 * empty list. A record without an id or a path is left out, as it could be neither taken away nor
 * opened. One with id 7, a path and no name is shown as '7'.
 */
const filesOf = (
  records: Record<string, FileRecord> | undefined,
  idOf: (record: FileRecord) => Id | undefined,
) =>
  Object.values(records ?? {}).flatMap((record): StoredFile[] => {
    const id = idOf(record);
    const { attachment_name = '', attachment_path: uri = '' } = record;
    return id === undefined || !uri ? [] : [{ id, uri, name: attachment_name || `${id}` }];
  });

export const getMinutes = ({ instituteId }: Account, meetingId: Id) =>
  toLoad(
    call,
    script,
    minutesAction,
    { institute_id: instituteId, meeting_id: meetingId },
    ({ data }): Minutes => ({
      text: textIn(data?.momDescription),
      files: filesOf(data?.attachments, ({ attachment_id }) => attachment_id),
      photos: filesOf(data?.photos, ({ attachment_name }) => attachment_name),
    }),
    // Without the record nobody knows whether there are minutes.
    { accept: ({ success, data }) => success === 'true' && !!data, words: listWords },
  );

/**
 * A single photo without text is enough.
 */
export const hasMinutes = ({ text, files, photos }: Minutes) =>
  text !== '' || files.length + photos.length > 0;

export const MinutesFiles = ({ minutes: { files, photos } }: { minutes: Minutes }) =>
  files.length + photos.length > 0 && <Attachments files={[...files, ...photos]} />;
