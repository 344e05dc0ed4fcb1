/*
 * Answers the requests about what is used up from a store day by day, and lists practical subjects
 * with their batches. An entry starts as 'added', and while it stays so the one who added it may
 * change it or set it inactive. Adding and changing both go through problemOf before sentIn turns
 * the payload into fields of the entry. Neither touches the stock: that happens in
 * decideConsumption, once an entry is approved. All of it works on the consumptions, items and
 * assets of storeBook, which are changed in place.
 */
import { type Asked, type Handlers, ok, only, own, refused } from '#portal/handlers';
import { curriculum } from '#portal/institute/courses';
import { byId, listed, sameId } from '#portal/lists';
import type { World } from '#portal/world';
import { available, type Consumption, move, personNamed, storeBook } from './storeData';

function record(world: World, entry: Consumption) {
  const { assets } = storeBook(world);
  return {
    Uniqueid: entry.id,
    Status: entry.status,
    AssetDetails: Object.fromEntries(
      Object.entries(entry.assets).map(([id, quantity]) => {
        // Names, unit and category are looked up for each answer, because the entry keeps nothing
        // but asset ids and quantities. The available quantity is likewise what the store has at
        // the time of asking, not what it had when the entry was made.
        const asset = byId(assets, id);
        return [
          id,
          {
            assetId: id,
            assetName: asset?.name,
            assetConsumedQuantity: quantity,
            assetUOM: asset?.unit,
            assetAvailableQuantity: available(world, entry.storeId, id),
            categoryName: asset?.category,
          },
        ];
      }),
    ),
    ConsumptionDate: entry.date,
    AcademicYear: byId(world.years, entry.yearId)?.label,
    AcademicYearId: entry.yearId,
    StreamId: entry.streamId,
    streamName: byId(world.streams, entry.streamId)?.name,
    GroupId: entry.groupId,
    groupName: byId(world.groups, entry.groupId)?.name ?? '',
    SubjectId: entry.subjectId,
    subjectName: byId(curriculum(world).subjects, entry.subjectId)?.name ?? '',
    batchId: entry.batchId,
    UserCount: entry.users,
    storeId: entry.storeId,
    ApproverName: personNamed(world, entry.approverId),
    ApproverNote: entry.note,
  };
}

/**
 * Any falsy value becomes an empty string, so a missing field is never stored as the word
 * 'undefined'. The number 0 is emptied as well, while the string '0' is kept.
 */
const text = (value: unknown) => (value ? String(value) : '');

/**
 * Holds just what the sender may set. The id, store, status and owner are left out, so that
 * Object.assign in the update can't overwrite them.
 */
const sentIn = (payload: Asked['payload']) => ({
  yearId: text(payload.acayr),
  streamId: text(payload.stream_id),
  groupId: text(payload.group_id),
  subjectId: text(payload.subject_id),
  batchId: text(payload.batch_id),
  users: text(payload.number_of_users),
  date: text(payload.date_of_consumption),
  assets: payload.consumed_asset_details as Record<string, string>,
});

/** What was taken must have been there, and be of the kind that is used up. */
function problemOf(world: World, storeId: string, wanted: Record<string, string>) {
  const { assets } = storeBook(world);
  const entries = Object.entries(wanted);
  if (entries.length === 0) return 'No assets are named.';
  // An id that the catalogue doesn't have gives undefined here and is refused along with the
  // things that are lent.
  if (entries.some(([id]) => byId(assets, id)?.type !== 'consumable'))
    return 'Only consumables are consumed.';
  // Taking exactly what is left is allowed: with 12 boxes in the store, '12' passes and '13' is
  // refused. Each asset is compared by itself.
  return entries.some(([id, quantity]) => Number(quantity) > available(world, storeId, id))
    ? 'The store does not have so much.'
    : undefined;
}

/** The office decides about an entry; what is approved leaves the store. */
export function decideConsumption(world: World, id: string, status: 'approved' | 'declined' = 'approved') {
  const { items, consumptions } = storeBook(world);
  const entry = byId(consumptions, id);
  // An unknown id ends here too. Since the status changes right below, a second call for the same
  // entry does nothing and the stock is taken once.
  if (entry?.status !== 'added') return;
  entry.status = status;
  entry.approverId = '312';
  if (status === 'declined') return;
  for (const [assetId, quantity] of Object.entries(entry.assets)) {
    // A consumable has a single item in each store that carries the whole amount, so the first
    // match is the right one. Approving entry 7401 takes 2 from the 12 boxes of asset 903 in store
    // 802 and leaves 10.
    const item = items.find((one) => one.assetId === assetId && one.storeId === entry.storeId);
    if (item) move(world, item, -Number(quantity), { action: 'Daily Consumption' });
  }
}

export const consumption: Handlers = {
  'api-app/inventory/inventoryDailyConsumption.php': {
    inventory_getDailyConsumption: own('faculty_id', ({ payload, account, world }) => {
      // Any status other than 'active' lists the inactive entries.
      const found = storeBook(world).consumptions.filter(
        ({ addedById, active }) => addedById === account.id && active === (payload.status === 'active'),
      );
      // Entries are appended as they come in, so the reversed copy has the latest first. It must
      // be reversed before it is cut into pages, and the total counts all that was found, not the
      // page.
      const offset = Number(payload.offset);
      return ok({
        ...listed(
          found
            .toReversed()
            .slice(offset, offset + Number(payload.limit))
            .map((entry) => record(world, entry)),
          'Uniqueid',
        ),
        total: found.length,
      });
    }),
    inventory_addDailyConsumption: own('added_by', ({ payload, account, world }) => {
      const { consumptions } = storeBook(world);
      const storeId = String(payload.consumed_from_department);
      const problem = problemOf(world, storeId, payload.consumed_asset_details);
      if (problem) return refused(problem);
      // The new id follows from the length of the list, which works as long as entries are set
      // inactive and not removed. With the three initial entries the next one is '7503'.
      consumptions.push({
        ...sentIn(payload),
        id: String(7500 + consumptions.length),
        addedById: account.id,
        status: 'added',
        active: true,
        storeId,
        approverId: '',
        note: '',
      });
      return ok({ status: 'success' });
    }),
    inventory_updateDailyConsumption: own('added_by', ({ payload, account, world }) => {
      const entry = byId(storeBook(world).consumptions, payload.uid);
      if (entry?.addedById !== account.id || entry.status !== 'added')
        return refused('This entry can no longer be changed.');
      // The quantities are checked against the store the entry was made for, since a change can't
      // move it to another store.
      const problem = problemOf(world, entry.storeId, payload.consumed_asset_details);
      if (problem) return refused(problem);
      Object.assign(entry, sentIn(payload));
      return ok({ status: 'success' });
    }),
    inventory_activeInactiveDailyConsumption: own('facultyId', ({ payload, account, world }) => {
      // Ids of other people's entries or of decided ones drop out silently. The request is refused
      // only if nothing is left.
      const entries = storeBook(world).consumptions.filter(
        ({ id, addedById, status }) =>
          addedById === account.id &&
          status === 'added' &&
          payload.unique_ids.some((one: unknown) => sameId(one, id)),
      );
      for (const entry of entries) entry.active = false;
      return entries.length > 0 ? ok() : refused('This entry has been decided already.');
    }),
  },
  'api-app/courseFileTemplate/courseFileTemplate.php': {
    getSubjectListForCourseFile: only('faculty', ({ payload, world }) => {
      const { subjects, batches } = curriculum(world);
      const found = subjects.filter(
        ({ type, groupId, yearId }) =>
          type === 'Practical' && sameId(groupId, payload.group_id) && sameId(yearId, payload.academic_year),
      );
      return ok({
        practicalData: Object.fromEntries(
          found.map(({ id, name }) => [
            id,
            {
              id,
              name,
              batchdetails: batches
                .filter(({ subjectId }) => subjectId === id)
                .map((batch) => ({ BatchName: batch.name, electiveBatchName: '', Ubid: batch.id })),
            },
          ]),
        ),
      });
    }),
  },
};
