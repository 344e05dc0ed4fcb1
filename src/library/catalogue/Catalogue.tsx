import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import { sameId } from '@/basics';
import {
  Card,
  Choice,
  Dialog,
  FilterPill,
  FilterRow,
  optionsFrom,
  space,
  Text,
  TextField,
} from '@/components';
import { getDepartments, instituteWith, useLinkedInstitutes } from '@/institute';
import { go } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { Author } from '../Author';
import { Cover, coverIn } from '../Cover';
import { memberOf } from '../members';
import { SearchList } from '../SearchList';
import {
  type CatalogueFilter,
  type CatalogueResource,
  getAccessionSeries,
  getCatalogue,
  getLocations,
  noFilter,
} from './requests';

const types = ['Book', 'Periodical', 'Thesis', 'CD/DVD'].map((value) => ({ value, label: value }));

/** Finds a title in the catalogue of one of the linked institutes. */
export default function Catalogue() {
  const account = useAccount();
  const linked = useLinkedInstitutes();
  const [chosen, setChosen] = useState<Id>();
  const [filter, setFilter] = useState(noFilter);
  const institute =
    linked.value &&
    (instituteWith(linked.value, chosen ?? account.instituteId) ?? linked.value.institutes[0]);
  const list = usePagedList(getCatalogue(account, linked.value, institute, filter));
  const resourceScreen = memberOf(account.kind).resource;
  const { search, ...choices } = filter;
  const narrowed = Object.values(choices).some(Boolean) || chosen !== undefined;
  const clear = (id?: Id) => {
    setChosen(id);
    // What was chosen belongs to the institute before.
    setFilter({ ...noFilter, search });
  };

  return (
    <SearchList
      list={list}
      linked={linked}
      title="Catalogue"
      placeholder="Search by title or author"
      search={search}
      onSearch={(text) => setFilter({ ...filter, search: text })}
      filters={
        <FilterRow>
          {linked.value && linked.value.institutes.length > 1 && (
            <Choice
              pill
              label="Institute"
              options={linked.value.institutes.map(({ iid, institute_name }) => ({
                value: iid,
                label: institute_name,
              }))}
              value={institute?.iid}
              onChange={(id) => !sameId(id, institute?.iid) && clear(id)}
            />
          )}
          {institute && (
            <PlaceFilters
              key={institute.iid}
              instituteId={institute.iid}
              filter={filter}
              onChange={(some) => setFilter({ ...filter, ...some })}
            />
          )}
          {narrowed && <FilterPill label="All" text="Reset" icon="undo" onPress={() => clear()} />}
        </FilterRow>
      }
      narrowed={narrowed}
      emptyTitle="No Resource Found"
      emptyText="No Resources were found. Please check back later."
      renderRow={(resource) => (
        <TitleCard
          resource={resource}
          onPress={() =>
            void go(resourceScreen, {
              resourceData: resource,
              instituteURL: institute?.institute_url ?? '',
            })
          }
        />
      )}
    />
  );
}

interface FilterProps {
  instituteId: Id;
  filter: CatalogueFilter;
  onChange: (some: Partial<CatalogueFilter>) => void;
}

/** What differs from institute to institute. */
function PlaceFilters({ instituteId, filter, onChange }: FilterProps) {
  const account = useAccount();
  const departments = useLoad(getDepartments({ ...account, instituteId }));
  const locations = useLoad(getLocations(account, instituteId));
  return (
    <>
      <Choice
        pill
        label="Department"
        placeholder="All"
        {...optionsFrom(departments)}
        value={filter.department || undefined}
        onChange={(department) => onChange({ department })}
        onClear={() => onChange({ department: '' })}
      />
      <Choice
        pill
        label="Location"
        placeholder="All"
        {...optionsFrom(locations)}
        value={filter.location || undefined}
        onChange={(location) => onChange({ location })}
        onClear={() => onChange({ location: '' })}
      />
      <Choice
        pill
        label="Type"
        placeholder="All Type"
        options={types}
        value={filter.type || undefined}
        onChange={(type) => onChange({ type })}
        onClear={() => onChange({ type: '' })}
      />
      <AccessionFilter instituteId={instituteId} filter={filter} onChange={onChange} />
    </>
  );
}

/** A copy by the number on its spine. */
function AccessionFilter({ instituteId, filter, onChange }: FilterProps) {
  const known = optionsFrom(useLoad(getAccessionSeries(useAccount(), instituteId)));
  const [typed, setTyped] = useState<Pick<CatalogueFilter, 'series' | 'accessionNumber'>>();
  const { series, accessionNumber } = filter;
  const name = known.options.find(({ value }) => sameId(value, series))?.label;
  const close = () => setTyped(undefined);
  return (
    <>
      <FilterPill
        label="Accession"
        text={[name, accessionNumber].filter(Boolean).join(' ')}
        placeholder="Any"
        icon="chevron-down"
        onPress={() => setTyped({ series, accessionNumber })}
        onClear={() => onChange({ series: '', accessionNumber: '' })}
      />
      <Dialog
        open={typed !== undefined}
        title="Accession"
        onClose={close}
        action={{
          label: 'Apply',
          onPress: () => {
            if (typed) onChange({ ...typed, accessionNumber: typed.accessionNumber.trim() });
            close();
          },
        }}
        cancel={{ label: 'Cancel', onPress: close }}
      >
        <Choice
          label="Accession Series"
          placeholder="Any"
          {...known}
          value={typed?.series || undefined}
          onChange={(value) => typed && setTyped({ ...typed, series: value })}
          onClear={() => typed && setTyped({ ...typed, series: '' })}
        />
        <TextField
          label="Accession Number"
          value={typed?.accessionNumber ?? ''}
          onChange={(value) => typed && setTyped({ ...typed, accessionNumber: value })}
        />
      </Dialog>
    </>
  );
}

function TitleCard({ resource, onPress }: { resource: CatalogueResource; onPress: () => void }) {
  const { Title, seriesText, Attachment, attachmentPath } = resource;
  const available = Number(resource.availableCount) || 0;
  return (
    <Card onPress={onPress} style={styles.card}>
      <Cover source={coverIn(attachmentPath, Attachment)} icon="book" />
      <View style={styles.words}>
        <Text kind="heading">{Title}</Text>
        <Author name={resource.Author} />
        {!!seriesText && <Text tone="quiet">{seriesText}</Text>}
        <Text tone={available > 0 ? 'green' : 'red'}>
          {`Availabillity-${available}/${Number(resource.titleCount) || 0}`}
        </Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  // With large letters they go below the cover.
  words: { flex: 1, minWidth: 120, gap: space.tiny },
});
