/*
 * Answers the library pages: linked institutes, check-in by scanning, e-resources, loans with
 * their fines, and a catalogue looked up by an institute's address. Data comes from one library
 * store per world, next to fixed lists of sections, series and locations. List handlers filter
 * first, cut out a page, turn only that page into records, and send the full count along. Requests
 * here change the store in just two ways: a scan opens or closes a visit, and opening an
 * e-resource adds a view; loans are only read.
 */
import { type Asked, failed, type Handlers, ok, only, own, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { byId, listed, pageOf, sameId } from '#portal/lists';
import { day, dayAndTime, readableDay } from '#portal/text';
import type { World } from '#portal/world';
import {
  copyWith,
  type EResource,
  instituteUrls,
  type Loan,
  library as libraryOf,
  loanOf,
  locations,
  rules,
  sections,
  series,
  type Title,
} from './libraryData';

/**
 * A missing or blank search becomes an empty text, which every text contains, so no search means
 * no filter. Case and outer spaces don't matter: " newton " finds "Isaac Newton".
 */
const holds = (text: string, search: unknown) =>
  text.toLowerCase().includes(
    String(search ?? '')
      .trim()
      .toLowerCase(),
  );

/**
 * Takes a list as well as an object with numbered keys, since only the values are looked at.
 * Nothing sent means no match, so a request without institutes finds nothing.
 */
const isAmong = (ids: unknown, id: string) => Object.values(ids ?? {}).some((one) => sameId(one, id));

const linked = (world: World) => ({
  linkedIidArray: world.institutes.map(({ id }) => id),
  institutes: Object.fromEntries(
    world.institutes.map(({ id, name }) => [
      id,
      { iid: id, institute_name: name, institute_url: instituteUrls[id] },
    ]),
  ),
});

/**
 * Categories are numbered from 1. The view total is the length of the viewers list, which gets an
 * entry at each opening, so one reader can count several times.
 */
function eResourceRecord(world: World, resource: EResource) {
  return {
    uniqueId: resource.id,
    resourceTitle: resource.title,
    resourceAuthor: resource.author,
    resourceType: resource.type,
    resourceThumbnail: '',
    totalViews: String(resource.viewers.length),
    totalLinkedSyllabus: resource.units,
    categoryTitles: Object.fromEntries(resource.categories.map((title, at) => [at + 1, title])),
    // Whoever has the address can read the file: what follows the "?" is the key to it.
    attachmentDetails: resource.file
      ? [{ attachmentName: `${world.url(resource.file)}?X-Signature=5f2c9a` }]
      : [],
    URL: resource.url,
  };
}

/** In metres; near enough for a campus. */
const distance = (one: { latitude: number; longitude: number }, latitude: number, longitude: number) =>
  Math.hypot(one.latitude - latitude, one.longitude - longitude) * 111_000;

/** Each scan of a section's code turns in into out and back. */
function addEntry({ payload, account, world }: Asked) {
  // The section has to exist and belong to one of the institutes sent along; otherwise no visit is
  // touched.
  const section = byId(sections, payload.sectionId);
  if (!section || !isAmong(payload.iidArray, section.instituteId))
    return failed('This section is not part of your library.');
  // Written as "not below 500" so that missing or unreadable coordinates, which give NaN, are
  // turned away too. Being 0.003 degrees off is about 333 metres and passes; 0.005 degrees is 555
  // metres and only brings the warning.
  if (!(distance(section, Number(payload.latitude), Number(payload.longitude)) < 500))
    return ok({ status: 'warning', message: 'You are too far from the library to check in.' });
  const { visits } = libraryOf(world);
  // Only a visit to this same section without a leaving time counts as open; one left open in
  // another section stays as it is.
  const open = visits.find(
    (visit) => visit.userId === account.id && visit.sectionId === section.id && !visit.out,
  );
  const visit = open ?? { userId: account.id, sectionId: section.id, in: world.now() };
  // Closing writes into the stored visit, which is also the one reported below, so the answer to a
  // second scan carries both times. A new visit has no leaving time yet and reports an empty one.
  if (open) open.out = world.now();
  else visits.push(visit);
  return ok({
    status: 'success',
    insertedUserName: fullName(account),
    inDateTime: dayAndTime(visit.in),
    outDateTime: visit.out ? dayAndTime(visit.out) : '',
    sectionDetails: { data: { sectionTitle: section.title } },
  });
}

/**
 * Filtering gives a new array, so callers may sort the result without changing the order in the
 * store.
 */
const loansOf = (world: World, userId: unknown) =>
  libraryOf(world).loans.filter((loan) => sameId(loan.userId, userId));

/**
 * Joins a loan with its copy and that copy's title. Either may be missing, in which case the
 * fields taken from them stay empty and the loan is still listed. A loan not yet returned carries
 * an all-zero date, whereas one not renewed has an empty text; the two are not interchangeable.
 */
function loanRecord(world: World, loan: Loan) {
  const copy = copyWith(world, loan.copyId);
  const title = copy?.title;
  return {
    id: loan.id,
    resource_copy_id: loan.copyId,
    uniqueId: loan.copyId,
    status: loan.status,
    title: title?.title,
    author: title?.author,
    resourseInstituteName: world.institute(title?.instituteId)?.name,
    resourceIID: title?.instituteId,
    resourcePeriodicalType: title?.type === 'Periodical' ? 'periodical' : 'book',
    resource_attachmentData: [],
    Attachment: [],
    attachmentPath: world.url('library'),
    accession_series: `${byId(series, title?.seriesId)?.seriestext}/${copy?.accession}`,
    issued_date: day(loan.issued),
    dueDate: readableDay(loan.due),
    return_date: loan.returned ? day(loan.returned) : '0000-00-00',
    renewal_date: loan.renewed ? day(loan.renewed) : '',
    fine_amount: loan.fine,
    collected_fine: loan.collected,
    late_fine: loan.fine,
    policyName: 'Home lending',
    resourceType: title?.type,
  };
}

const sumOf = (loans: Loan[], amount: (loan: Loan) => number) =>
  loans.reduce((sum, loan) => sum + amount(loan), 0);

/**
 * The counts overlap: a loan that was renewed and later returned is in both. Fines are summed over
 * all loans, returned ones included, so 50 charged with 20 collected leaves 30 remaining.
 */
function counts(world: World, userId: unknown) {
  const loans = loansOf(world, userId);
  const fine = sumOf(loans, (loan) => loan.fine);
  const collected = sumOf(loans, (loan) => loan.collected);
  return {
    issued_resource_count: loans.filter(({ status }) => status === 'issued').length,
    MyRenewed: loans.filter(({ renewed }) => renewed).length,
    MyReturned: loans.filter(({ status }) => status === 'returned').length,
    total_fine: fine,
    remaining_fine: fine - collected,
    collected_fine: collected,
  };
}

/**
 * Lists loans of every status, the latest issued first. Sorting comes before paging, or each page
 * would be ordered only within itself; the total is that of all loans, not of the page.
 */
const issued = own('userId', ({ payload, world }) => {
  const loans = loansOf(world, payload.userId).sort(
    (one, other) => Number(other.issued) - Number(one.issued),
  );
  const page = pageOf(loans, payload.pageIndex, payload.limitPerPage).map((loan) => loanRecord(world, loan));
  return ok({ ...listed(page, 'id'), totalRecords: loans.length });
});

const accessionSeries = ({ payload }: Asked) =>
  ok({
    data: Object.fromEntries(
      series
        .filter(({ instituteId }) => sameId(instituteId, payload.iid))
        .map(({ id, seriestext }) => [id, { seriestext }]),
    ),
  });

const instituteRules = () => ok({ data: { general: { rule_description: rules }, student: {} } });

/**
 * A copy is free when no loan is found for it, so a title with three copies and one of them lent
 * shows 2 of 3 available.
 */
function titleRecord(world: World, title: Title) {
  const free = title.copies.filter((copy) => !loanOf(world, copy.id)).length;
  // Puts places and their sublocations into one flat list of id and name pairs, as a title may be
  // filed under either. The name found is that of the exact spot, without the place around it; an
  // unknown id gives none.
  const place = locations
    .flatMap(({ id, name, sublocation }) => [
      [id, name],
      ...Object.entries(sublocation).map(([at, sub]) => [at, sub.name]),
    ])
    .find(([id]) => id === title.locationId)?.[1];
  return {
    uniqueId: title.id,
    Title: title.title,
    Author: title.author,
    seriesText: byId(series, title.seriesId)?.seriestext,
    availableCount: free,
    titleCount: title.copies.length,
    Attachment: [],
    attachmentPath: world.url('library'),
    streamName: byId(world.streams, title.streamId)?.name,
    accessionNumber: title.copies.map(({ accession }) => accession).join(', '),
    resourceLanguage: title.language,
    numberOfPages: title.pages,
    resourceVolume: '',
    edition: '2',
    resourceType: title.type,
    yearOfPublication: title.year,
    ISBN: title.isbn,
    locationName: place,
  };
}

/**
 * The address is compared exactly with the institute's own, so an unlisted address finds no
 * titles.
 */
const titlesOf = (world: World, url: unknown) =>
  libraryOf(world).titles.filter(({ instituteId }) => instituteUrls[instituteId] === url);

/**
 * Choosing a place also finds the titles filed in its sublocations, while choosing a sublocation
 * finds only those filed right there.
 */
const inLocation = ({ locationId }: Title, wanted: unknown) => {
  const place = byId(locations, wanted);
  return sameId(locationId, wanted) || Object.keys(place?.sublocation ?? {}).includes(locationId);
};

/** Books, e-resources, loans and visits; the counting of the stock stands beside it. */
export const library: Handlers = {
  'api-app/library/libraryLinkInstitute.php': {
    library_GetLinkedInstituteStatus: ({ world }) => {
      const { linkedIidArray, institutes } = linked(world);
      return ok({ linkedIidArray, linkedInstituteData: institutes });
    },
    library_GetFacultyAssignedInstituteList: own('facultyId', ({ world }) => {
      const { linkedIidArray, institutes } = linked(world);
      return ok({ linkedIidArray, data: institutes });
    }),
  },
  'api-app/library/library.php': {
    library_addEntryAdmin: own('facultyId', addEntry),
    library_getEResources: ({ payload, world }) => {
      // The institutes are required, but type and search narrow the list only when they are given.
      const found = libraryOf(world).eResources.filter(
        (resource) =>
          isAmong(payload.iidArray, resource.instituteId) &&
          (!payload.filterResourceType || resource.type === payload.filterResourceType) &&
          holds(`${resource.title} ${resource.author}`, payload.searchKeyword),
      );
      const page = pageOf(found, payload.pageIndex, payload.limit);
      return ok({
        ...listed(
          page.map((resource) => eResourceRecord(world, resource)),
          'uniqueId',
        ),
        Total: found.length,
      });
    },
    library_addEResourceView: own('userId', ({ payload, account, world }) => {
      const resource = byId(libraryOf(world).eResources, payload.eResourceId);
      if (!resource) return refused('This e-resource is gone.');
      // Added at each opening without looking for an earlier one, as the record counts openings
      // and not different readers.
      resource.viewers.push(account.id);
      return ok({ status: 'success' });
    }),
  },
  'api-app/library/learner.php': {
    getLibraryDashboardCount: own('facultyId', ({ payload, world }) => ok(counts(world, payload.facultyId))),
    GetAllMyIssuedResourceList: issued,
    GetLibraryAccessionSeries: accessionSeries,
    GetInstituteLibraryRules: instituteRules,
  },
  'api-app/library/instructor.php': {
    getLibraryDashboardCount: only('faculty', ({ payload, world }) => {
      // Within this handler the name stands for a test on the institute sent along and hides the
      // imported wrapper, which the other handlers use.
      const own = ({ instituteId }: { instituteId: string }) => sameId(instituteId, payload.iid);
      const { titles, eResources, loans } = libraryOf(world);
      return ok({
        resources_count: titles.filter(own).length,
        e_resource_count: eResources.filter(own).length,
        issued_resource_count: loans.filter(({ status }) => status === 'issued').length,
      });
    }),
    GetAllMyIssuedResourceList: issued,
    GetLibraryAccessionSeries: accessionSeries,
    GetInstituteLibraryRules: instituteRules,
    GetLibraryLocationList: ({ payload }) =>
      ok({
        data: Object.fromEntries(
          locations
            .filter(({ instituteId }) => sameId(instituteId, payload.iid))
            .map(({ id, name, sublocation }) => [id, { name, sublocation }]),
        ),
      }),
  },
  'api-app/library/publicLink.php': {
    getPublicLinkResourceData: ({ payload, world }) => {
      // All conditions must hold together, and an empty one is skipped. The accession number has
      // to match a copy exactly, while the text search takes any part of title and author.
      const found = titlesOf(world, payload.instituteUrl).filter(
        (title) =>
          holds(`${title.title} ${title.author}`, payload.searchKeyword) &&
          (!payload.department || sameId(title.streamId, payload.department)) &&
          (!payload.resourceType || title.type === payload.resourceType) &&
          (!payload.accessionSeriesId || sameId(title.seriesId, payload.accessionSeriesId)) &&
          (!payload.accessionNo || title.copies.some(({ accession }) => accession === payload.accessionNo)) &&
          (!payload.location || inLocation(title, payload.location)),
      );
      const page = pageOf(found, payload.pageIndex, payload.limit);
      return ok({
        ...listed(
          page.map((title) => titleRecord(world, title)),
          'uniqueId',
        ),
        totalCount: found.length,
      });
    },
    // A lent copy is known by its own id, a title by its own.
    getPublicLinkIndividualResourceData: ({ payload, world }) => {
      const title = titlesOf(world, payload.instituteUrl).find(
        ({ id, copies }) => sameId(id, payload.uniqueId) || byId(copies, payload.uniqueId),
      );
      // The answer is filed under the id that was asked for, even when that was a copy's; the
      // record inside carries the title's own id. Nothing found gives empty data rather than an
      // error.
      return ok({ data: title ? { [payload.uniqueId]: titleRecord(world, title) } : {} });
    },
  },
};
