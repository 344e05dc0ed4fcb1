/*
 * Loads what an event's page needs: the event with its slots, whether the user may mark
 * attendance, and the id under which the user takes part. The requests are described per kind of
 * account and run by whoever uses the load. For staff, finding the participant id first makes sure
 * that their institutes are in the store.
 */
import { ask, makeApiCall, orderedRecords, toLoad } from '@/api';
import { idsIn, listIn, sameId, toast, wordIn } from '@/basics';
import { type Account, filled, type Id, store } from '@/storage';
import type { EventDetails, EventScheduleSlot } from '../../records';
import { institutesAsked, participantScript, participantUser, roles } from '../../service';
import { offline } from '../requests';

/** The event's institute; a parent always asks at the child's. */
export const instituteOf = (account: Account, given?: Id): Id =>
  account.kind !== 'parent' && filled(given) && String(given) !== '0' ? given : account.instituteId;

/**
 * Someone who helps with the event; userAccess names the rights given to that person.
 */
interface Coordinator {
  userId?: Id;
  userAccess?: string[];
}

export const getEvent = (account: Account, eventId: Id, instituteId: Id) =>
  toLoad(
    makeApiCall[account.kind],
    participantScript,
    'getEventIndividualEventDetails',
    {
      iid: instituteId,
      eventId,
      facultyId: participantUser(account),
      InputUserId: participantUser(account),
      InputUserRole: roles[account.kind].input,
      getTransactionCount: 'yes',
      showCertificateTrue: 'yes',
    },
    ({ data, scheduleDetails, coordinatorDetails }) => {
      // The slots are put in order here, so users of the load can show them as they come.
      const event: EventDetails = data;
      const helpers: Coordinator[] = Object.values(coordinatorDetails?.data ?? {});
      const slots = orderedRecords<EventScheduleSlot>(scheduleDetails ?? {});
      // Organising takes at least one slot, and then either being the event's own faculty member
      // or being a helper with the right 'event participants'. A helper with other rights doesn't
      // count.
      return {
        event,
        slots,
        /** Whether one may mark who is there. */
        organises:
          slots.length > 0 &&
          (sameId(event.FacultyId, account.userId) ||
            helpers.some(
              (helper) =>
                sameId(helper?.userId, account.userId) &&
                listIn(helper.userAccess).some((right) => wordIn(right) === 'event participants'),
            )),
      };
    },
    {
      // A reply whose data is missing or an empty object counts as failed, so the event handed on
      // has at least one property.
      accept: ({ data }) => !!data && Object.keys(data).length > 0,
      words: {
        ...offline,
        failed: (message) =>
          toast(message ?? 'Something went wrong, please try again after some time.', 'long'),
      },
    },
  );

/** The institutes in which staff work; asked for once. */
async function knowInstitutes({ userId }: Account) {
  // Whatever is stored ends the call here, even an empty list. Just undefined means that nobody
  // has asked yet.
  if (store.now().facultyIidArray !== undefined) return;
  const request = () =>
    makeApiCall.faculty('/api-app/management/management.php', 'GetInstructorAssignedInstituteIdArray', {
      facultyId: userId,
    });
  // A failure is swallowed, so the search for the participant goes on without the list. As nothing
  // is stored then, the next call asks again.
  const reply = await ask(request, { mayRepeat: true }).catch(() => undefined);
  if (reply?.data) await store.set('facultyIidArray', idsIn(reply.data));
}

interface ParticipantRow {
  uniqueId?: Id;
  uniqueUserId?: Id;
}

/** The id under which the user takes part; empty for those who don't. */
export function getParticipantId(account: Account, eventId: Id, instituteId: Id) {
  // The payload is a function, so institutesAsked isn't called here, where the institutes of staff
  // may still be unknown.
  const load = toLoad(
    makeApiCall[account.kind],
    participantScript,
    'eventDetailGetParticipantList',
    () => ({
      iidArray: institutesAsked(account, instituteId),
      event_id: eventId,
      userId: participantUser(account),
      userRole: roles[account.kind].user,
    }),
    ({ data }): Id => {
      const rows: ParticipantRow[] = Object.values(data ?? {});
      // The reply can hold rows of other people, so the user's own is searched for. No match gives
      // an empty text, which callers test as "not registered".
      return rows.find((row) => sameId(row?.uniqueUserId, participantUser(account)))?.uniqueId ?? '';
    },
    { input: { eventId, instituteId } },
  );
  if (account.kind !== 'faculty') return load;
  // The same load with another ask: the institutes must be awaited before the original request
  // goes out. Other kinds of account skip this.
  return {
    ...load,
    ask: async () => {
      await knowInstitutes(account);
      return load.ask();
    },
  };
}
