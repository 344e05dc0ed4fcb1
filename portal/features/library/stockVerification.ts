/*
 * Lets faculty count their library's stock: start a count, scan codes into it, look through the
 * scans and close it. The totals aren't stored but worked out for each reply from the scans, the
 * institute's copies and the loans of that moment. Requests about an existing count pass through
 * `on`, which finds it by id and checks its institute before the handler runs. The handler then
 * changes the stored object itself, so nothing has to be saved back.
 */
import { type Asked, failed, type Handlers, ok, only } from '#portal/handlers';
import type { Faculty } from '#portal/institute/people';
import { fullName } from '#portal/institute/people';
import { byId, pageOf, sameId } from '#portal/lists';
import { clockTime, day, readableDay, time } from '#portal/text';
import type { World } from '#portal/world';
import { copyWith, library, loanOf, type Verification } from './libraryData';

const nameOf = (world: World, id: string) => {
  const person = byId(world.faculty, id);
  return person ? fullName(person) : '';
};

/**
 * Turns a day such as "14 Jul 2024" into "14 Jul,2024" and pads the time to eight characters, so
 * "9:05 am" becomes "09:05 am".
 */
const moment = (date: Date) =>
  `${readableDay(date).replace(/ (\d{4})$/, ',$1')} ${clockTime(time(date)).toLowerCase().padStart(8, '0')}`;

/**
 * A copy has no institute of its own, so its title's is used.
 */
const stockOf = (world: World, { instituteId }: Verification) =>
  library(world).copies.filter(({ title }) => title.instituteId === instituteId);

/** A lent copy isn't missing. */
function countsOf(world: World, verification: Verification) {
  // No copy falls under two counts: a lent copy that has been scanned is verified, not away. With
  // the loans as first set up, institute 21 has 252 copies and 5 of them lent, so 247 are missing
  // before any scan. Scanning a lent copy gives verified 1, away 4 and still 247 missing; scanning
  // a shelved one gives 246.
  const stock = stockOf(world, verification);
  const known = new Set(verification.scans.map(({ copyId }) => copyId));
  const away = stock.filter(({ id }) => !known.has(id) && loanOf(world, id)).length;
  // Plain counting is enough, as `addScan` turns repeated codes away and each of these scans is a
  // different copy.
  const verified = verification.scans.filter(({ copyId }) => copyId).length;
  return {
    TotalResource: stock.length,
    VerifiedResource: verified,
    NewlyFoundResource: verification.scans.length - verified,
    IssuedResource: away,
    MissingResource: stock.length - verified - away,
  };
}

const recordOf = (world: World, verification: Verification) => ({
  stock_verification_name: verification.name,
  start_datetime: moment(verification.started),
  start_by_name: nameOf(world, verification.startedBy),
  last_verified_by_name: nameOf(world, verification.lastVerifiedBy),
  resourcesCount: { totalScanned: verification.scans.length },
  stock_verification_status: verification.completed
    ? 'Completed'
    : verification.inProcess
      ? 'In Process'
      : 'Pending',
});

function scanRecord(world: World, scan: Verification['scans'][number]) {
  const title = scan.copyId ? copyWith(world, scan.copyId)?.title : undefined;
  return {
    title: title?.title ?? 'Unknown resource',
    verification_status: scan.status,
    author: title?.author ?? '',
    publisher: title?.publisher,
    accessionnumber: scan.code,
    resourceAttachment: [],
    resourceAttachmentPath: world.url('library'),
    added_by_name: nameOf(world, scan.by),
    added_datetime: `${readableDay(scan.at)} ${clockTime(time(scan.at))}`,
  };
}

/** For a verification of the member's institute, named under `field`. */
const on = (
  field: string,
  answer: (asked: Asked<Faculty>, verification: Verification) => ReturnType<typeof ok>,
) =>
  only('faculty', (asked) => {
    // An unknown id and one of another institute get the same answer. The requests name the id
    // differently, hence `field`.
    const verification = byId(library(asked.world).verifications, asked.payload[field]);
    return verification?.instituteId === asked.account.instituteId
      ? answer(asked, verification)
      : failed('This stock verification is gone.');
  });

/**
 * A completed count takes nothing more. A repeated code is answered as a success but not stored
 * again, or its copy would count twice. A code that matches no copy is still recorded, as newly
 * found.
 */
function addScan({ payload, account, world }: Asked<Faculty>, verification: Verification) {
  const code = String(payload.barcode_text).trim();
  if (verification.completed) return failed('This stock verification is completed.');
  if (verification.scans.some((scan) => scan.code === code))
    return ok({ status: 'success', message: `${code} is already scanned.` });
  // With a series chosen, the title must belong to it too. Code 10001 is of series 3: it is
  // verified with 3 or no series, and newly found with 4.
  const copy = stockOf(world, verification).find(({ accession, title }) => {
    const inSeries = !payload.selectedAccessionsKey || sameId(title.seriesId, payload.selectedAccessionsKey);
    return accession === code && inSeries;
  });
  verification.scans.push({
    copyId: copy?.id,
    code,
    by: account.id,
    at: world.now(),
    status: copy ? 'Verified' : 'Newly Found',
  });
  verification.lastVerifiedBy = account.id;
  return ok({ status: 'success', message: copy ? `${code} is verified.` : `${code} is newly found.` });
}

/**
 * A scan must pass every condition, and an empty field lets all through. A scan without a copy has
 * no title or author, so a search by either leaves it out.
 */
const matches = (world: World, filter: Record<string, unknown>) => (scan: Verification['scans'][number]) => {
  const title = scan.copyId ? copyWith(world, scan.copyId)?.title : undefined;
  const wants = (value: unknown, own?: string) => {
    // Takes one value or a list and drops empty strings: ['', '3'] asks for 3 alone, and [''] for
    // nothing, which passes.
    const wanted = [value ?? []].flat().filter((one) => one !== '');
    return wanted.length === 0 || wanted.some((one) => sameId(one, own));
  };
  const names = (text: unknown, wanted: unknown) =>
    !wanted ||
    String(text ?? '')
      .toLowerCase()
      .includes(String(wanted).toLowerCase());
  // Hides the outer `on` here. The bounds are compared as text, so `day` and the filter's dates
  // must share a form that sorts by date; both end days are included.
  const on = day(scan.at);
  return (
    names(title?.title, filter.searchTitle) &&
    names(title?.author, filter.searchAuthor) &&
    wants(filter.searchAccessionNumber, scan.code) &&
    wants(filter.searchseries, title?.seriesId) &&
    wants(filter.streams, title?.streamId) &&
    wants(filter.searchlocation, title?.locationId) &&
    wants(filter.searchType, title?.type) &&
    wants(filter.scanned_by, scan.by) &&
    wants(filter.verificationStatus, scan.status) &&
    (!filter.fromDate || on >= String(filter.fromDate)) &&
    (!filter.toDate || on <= String(filter.toDate))
  );
};

/** Counting the stock, copy by copy. */
export const stockVerification: Handlers = {
  'api-app/library/stockVerification.php': {
    getDashboardStockVerification: only('faculty', ({ account, world }) =>
      ok({
        status: 'success',
        data: Object.fromEntries(
          library(world)
            .verifications.filter(({ instituteId }) => instituteId === account.instituteId)
            .map((verification) => [verification.id, recordOf(world, verification)]),
        ),
      }),
    ),
    addLibraryResourceStockVerification: only('faculty', ({ payload, account, world }) => {
      const { verifications } = library(world);
      const name = String(payload.stock_verification_name);
      if (verifications.some((other) => other.name === name))
        return failed('A stock verification of this name is there already.');
      const id = String(71 + verifications.length);
      // Starts as pending. Scanning doesn't set `inProcess`; the request for marking it does.
      verifications.push({
        id,
        instituteId: account.instituteId,
        name,
        startedBy: account.id,
        started: world.now(),
        lastVerifiedBy: '',
        inProcess: false,
        completed: false,
        scans: [],
      });
      return ok({ status: 'success', message: 'Stock verification added.', stockVerificationUID: id });
    }),
    updateLibraryResourceStockVerification: on('uniqueId', ({ payload }, verification) => {
      verification.name = String(payload.stock_verification_name);
      return ok({ status: 'success', message: 'Stock verification updated.' });
    }),
    deleteLibraryResourceStockVerification: on('uniqueId', ({ world }, verification) => {
      const { verifications } = library(world);
      // `on` found this object in the same array, so `indexOf` doesn't give -1, with which
      // `splice` would remove the last entry.
      verifications.splice(verifications.indexOf(verification), 1);
      return ok({ status: 'success', message: 'Stock verification removed.' });
    }),
    addScannedResourceInStockVerification: on('library_resource_stock_verification_id', addScan),
    getStockVerificationCount: on('stock_verification_id', ({ world }, verification) =>
      ok({
        data: [countsOf(world, verification)],
        markAsCompleted: { status: String(verification.completed) },
      }),
    ),
    stockVerificationMarkAsInProcess: on('stock_verification_id', (_, verification) => {
      if (verification.completed) return failed('This stock verification is completed.');
      verification.inProcess = true;
      return ok({ status: 'success', message: 'Marked as in process.' });
    }),
    getStockVerificationScannedResourceList: on('uniqueId', ({ payload, world }, verification) => {
      // `filter` makes a new array, so `reverse` leaves the stored scans newest last, as the keys
      // below need.
      const found = verification.scans.filter(matches(world, payload.filterData ?? {})).reverse();
      // A row's key comes from its place among all scans, not on the page, so it is the same under
      // every filter: the first scan has 100000, the third 99998.
      const page = pageOf(found, payload.pageIndex, payload.limitPerPage);
      return ok({
        status: 'success',
        // Keys that are whole numbers come first and rising, so the newest has the lowest.
        data: Object.fromEntries(
          page.map((scan) => [100_000 - verification.scans.indexOf(scan), scanRecord(world, scan)]),
        ),
        stockVerificationCount: countsOf(world, verification),
        totalCount: found.length,
      });
    }),
    changeStockVerificationCompletedStatus: on(
      'library_resource_stock_verification_id',
      (_, verification) => {
        // From here on `addScan` and the in-process request refuse.
        verification.completed = true;
        return ok({ status: 'success', message: 'The stock verification is completed.' });
      },
    ),
  },
};
