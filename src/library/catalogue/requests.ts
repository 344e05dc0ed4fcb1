/*
 * Describes the library catalogue's requests: a paged search, the choices for its filters and the
 * record of one title. Each description hands toList or toLoad the caller for the account's kind,
 * a script, an action, a body and a function that reads the answer, so the screens get rows,
 * options or a record and not the raw reply. The search and the single record go through the same
 * script and are told apart by their action.
 */
import { makeApiCall, noConnection, orderedRecords, type Reply, toList, toLoad } from '@/api';
import { listIn, plainText, sameId, snackbar, toast } from '@/basics';
import type { Option } from '@/components';
import type { LinkedInstitute, LinkedInstitutes } from '@/institute';
import type { Account, Id } from '@/storage';

/** A title as a search finds it. */
export interface CatalogueResource {
  uniqueId: Id;
  Title: string;
  Author: string;
  seriesText?: string;
  availableCount?: Id;
  titleCount?: Id;
  Attachment?: string[];
  attachmentPath?: string;
}

export interface CatalogueFilter {
  search: string;
  accessionNumber: string;
  series: Id;
  department: Id;
  location: Id;
  type: string;
}

/**
 * The filter that narrows nothing: each field goes out as an empty string.
 */
export const noFilter: CatalogueFilter = {
  search: '',
  accessionNumber: '',
  series: '',
  department: '',
  location: '',
  type: '',
};

const publicLink = 'api-app/library/publicLink.php';
/**
 * Sent as the limit and also given to toList, so the size asked for and the size reckoned with
 * stay equal.
 */
const pageSize = 20;

/**
 * The page counts from 0 here and from 1 in the request: page 0 asks for pageIndex 1. While
 * institute is undefined its address would go out empty, so "when" is false then. Rows follow
 * sortedIdArray if the answer has one.
 */
export const getCatalogue = (
  account: Account,
  linked: LinkedInstitutes | undefined,
  institute: LinkedInstitute | undefined,
  filter: CatalogueFilter,
) =>
  toList<CatalogueResource, number>(
    makeApiCall[account.kind],
    publicLink,
    'getPublicLinkResourceData',
    (page) => ({
      instituteUrl: institute?.institute_url ?? '',
      title: '',
      author: '',
      department: filter.department,
      location: filter.location,
      resourceType: filter.type,
      accessionNo: filter.accessionNumber,
      isbnNo: '',
      accessionSeriesId: filter.series,
      limit: pageSize,
      pageIndex: page + 1,
      categoryId: '',
      edition: '',
      iidArray: linked?.ids ?? [],
      searchKeyword: filter.search,
    }),
    {
      // The answer names no order of its own.
      rows: ({ data, sortedIdArray }) =>
        sortedIdArray ? orderedRecords({ data, sortedIdArray }) : listIn(data),
      // As text, so that 14 and "14" give one key.
      keyOf: ({ uniqueId }) => String(uniqueId),
      // Rows without an id don't pass: they would share the key "undefined".
      shown: ({ uniqueId }) => !!uniqueId,
      total: ({ totalCount }) => Number(totalCount),
      beside: ({ totalCount }) => Number(totalCount),
      pageSize,
      when: institute !== undefined,
      onReturn: false,
      words: {
        offline: noConnection.retryToast,
        failed: toast('Something went wrong, please try again after some time.'),
      },
    },
  );

type Named = Record<string, Reply>;

/**
 * Turns an object keyed by id into options, the key becoming the value. JavaScript lists
 * whole-number keys in ascending order, so "12" before "3" in the answer still gives 3, then 12.
 * getLocations uses it for the places and again for the shelves of each: a place "Main" with a
 * shelf "A" gives "Main" and "Main · A".
 */
const optionsOf = (data: Named | undefined, nameOf: (record: Reply) => string | undefined): Option<Id>[] =>
  Object.entries(data ?? {}).flatMap(([value, record]) => {
    // The callers' nameOf destructures its argument and would throw on null, so a null record
    // becomes {} first. Without a label there is no option, and in getLocations a place dropped
    // here takes its shelves with it.
    const label = plainText(nameOf(record ?? {}));
    return label ? [{ value, label }] : [];
  });

/**
 * A caller may name another script; the action and the body stay the same.
 */
export const getAccessionSeries = (
  account: Account,
  instituteId: Id,
  script = 'api-app/library/learner.php',
) =>
  toLoad(
    makeApiCall[account.kind],
    script,
    'GetLibraryAccessionSeries',
    { iid: instituteId },
    ({ data }) => optionsOf(data, ({ seriestext }) => seriestext),
    { onReturn: false },
  );

/** Each place with the shelves in it. */
export const getLocations = (account: Account, instituteId: Id) =>
  toLoad(
    makeApiCall[account.kind],
    'api-app/library/instructor.php',
    'GetLibraryLocationList',
    { iid: instituteId },
    ({ data }) =>
      optionsOf(data, ({ name }) => name).flatMap((place) => [
        place,
        ...optionsOf(data[place.value]?.sublocation, ({ name }) => name).map((shelf) => ({
          ...shelf,
          label: `${place.label} · ${shelf.label}`,
        })),
      ]),
    { onReturn: false },
  );

/**
 * Everything is optional, so a reader has to expect undefined in any field. The id is left out, as
 * whoever asks for the record already holds it.
 */
export interface ResourceDetails extends Partial<Omit<CatalogueResource, 'uniqueId'>> {
  streamName?: string;
  accessionNumber?: string;
  resourceLanguage?: string;
  numberOfPages?: Id;
  resourceVolume?: Id;
  edition?: Id;
  resourceType?: string;
  yearOfPublication?: Id;
  ISBN?: string;
  locationName?: string;
}

/**
 * Looks under the id as a key first, then through the entries for one with the same id. The result
 * is null when neither finds it, which lets the page tell a missing title from one with few facts.
 */
export const getResource = (account: Account, instituteUrl: string, uniqueId: Id) =>
  toLoad(
    makeApiCall[account.kind],
    publicLink,
    'getPublicLinkIndividualResourceData',
    { instituteUrl, uniqueId },
    ({ data }): ResourceDetails | null =>
      data?.[uniqueId] ??
      listIn<CatalogueResource>(data).find((one) => sameId(one?.uniqueId, uniqueId)) ??
      null,
    {
      onReturn: false,
      words: {
        offline: noConnection.snackbar,
        failed: snackbar(
          'Something went wrong while getting the resource, please try after some time.',
          'long',
        ),
      },
    },
  );
