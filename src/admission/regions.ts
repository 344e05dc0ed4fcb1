export type Regions = Record<string, Record<string, string[]>>;

/** India's states have other short names in the list of districts. */
const stateCodes: Record<string, string> = { CT: 'CG', OR: 'OD', UT: 'UK' };
/** Names that the list of districts has wrong. */
const corrections: Record<string, string[]> = {
  'Nandamuri Taraka Rama Rao': ['NTR'],
  'Sri SathyaYSR': ['Sri Sathya Sai', 'YSR Kadapa'],
};

let loading: Promise<Regions> | undefined;

async function read(): Promise<Regions> {
  const [{ allCountries }, { default: districts }] = await Promise.all([
    import('country-region-data'),
    import('india-state-district/dist/data/data.json'),
  ]);
  const districtsOf = (state: string) =>
    ((districts as Record<string, string[]>)[stateCodes[state] ?? state] ?? [])
      .map((name) => name.trim())
      .flatMap((name) => corrections[name] ?? name)
      .sort();
  return Object.fromEntries(
    allCountries.map(([country, code, states]) => [
      country,
      Object.fromEntries(states.map(([name, state]) => [name, code === 'IN' ? districtsOf(state) : []])),
    ]),
  );
}

/** Countries with their states, and India's with their districts; a large table, loaded when it is first needed. */
export function loadRegions(): Promise<Regions> {
  loading ??= read().catch((error) => {
    loading = undefined;
    throw error;
  });
  return loading;
}

/** The names to choose from for a field; where there are none, it is typed. */
export function regionsFor(
  regions: Regions,
  field: string,
  { country = '', state = '' }: Record<string, string>,
) {
  if (field === 'country') return Object.keys(regions);
  if (field === 'state') return Object.keys(regions[country] ?? {});
  return field === 'district' ? (regions[country]?.[state] ?? []) : [];
}

const below: Record<string, string[]> = { country: ['state', 'district'], state: ['district'] };

/** Another country or state empties what lay in the one before. */
export function withRegion(fields: Record<string, string>, field: string, text: string, kind: string) {
  const emptied = [...(below[field] ?? []), ...(kind === 'place' && below[field] ? ['city'] : [])];
  const gone = fields[field] === text ? [] : emptied.filter((name) => name in fields);
  return { ...fields, ...Object.fromEntries(gone.map((name) => [name, ''])), [field]: text };
}
