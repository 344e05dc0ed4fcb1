import { useState } from 'react';
import { View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import { plainText, sameId } from '@/basics';
import { Choice, Choices, FilterPeriod, FilterRow, Filters, space } from '@/components';
import { getStaff } from '@/institute';
import { type Id, useAccount } from '@/storage';
import { type NoticeFilter, noFilter } from './filter';
import { getActiveCategories, getCategoryChips } from './requests';
import { ourWords } from './words';

const periods = [
  { label: 'Today', value: 'today' as const },
  { label: 'This Week', value: 'week' as const },
  { label: 'This Month', value: 'month' as const },
];

/** The filter of a list of notices, and the category chosen in the row above it. */
export function useNoticeFilter(start = noFilter) {
  const [filter, setFilter] = useState(start);
  const [chip, setChip] = useState<Id>('');
  return {
    filter,
    chip,
    /** Everything but the row of categories and the switches counts as a filter that is applied. */
    apply: (some: Partial<NoticeFilter>) => setFilter({ ...filter, ...some, isFilterApply: true }),
    change: (some: Partial<NoticeFilter>) => setFilter({ ...filter, ...some }),
    choose: (category: Id) => {
      setChip(category);
      setFilter({ ...filter, filter_category: category, filter_category_name: undefined });
    },
    clear: () => {
      setChip('');
      setFilter(start);
    },
  };
}

interface Props {
  filters: ReturnType<typeof useNoticeFilter>;
  nextCategory: (now: Id, tapped: Id) => Id;
  /** Offers a choice of those who post. */
  byPoster?: boolean;
  /** Only categories in use. */
  active?: boolean;
}

/** The categories side by side, and what else narrows the list. */
export function NoticeFilters({ filters, nextCategory, byPoster, active }: Props) {
  const { filter, chip, apply, choose, clear } = filters;
  const account = useAccount();
  const chips = useLoad(getCategoryChips(account, active ? 'Active' : ''));
  const { filter_from_date: from, filter_to_date: to, filter_category: category } = filter;
  const tap = (tapped: Id) => (tapped === '' ? clear() : choose(nextCategory(chip, tapped)));
  return (
    <View style={{ gap: space.small }}>
      <Filters
        label="Category"
        options={[{ label: 'ALL', value: '' as Id }, ...(chips.value ?? [])]}
        value={chip}
        onChange={tap}
        onAgain={tap}
      />
      <FilterRow>
        <CategoryPill
          value={sameId(category, chip) ? undefined : category}
          name={filter.filter_category_name}
          onChange={(id, name) => apply({ filter_category: id, filter_category_name: name })}
        />
        <Choice
          pill
          label="Posted"
          placeholder="Any time"
          options={periods}
          value={filter.filter_day_type}
          onChange={(period) => apply({ filter_day_type: period })}
          onClear={() => apply({ filter_day_type: '' })}
        />
        <FilterPeriod
          from={from}
          to={to}
          onFrom={(day) => apply({ filter_from_date: day })}
          onTo={(day) => apply({ filter_to_date: day })}
        />
        {byPoster && (
          <PosterPill
            value={filter.filter_posted_by_id_array}
            onChange={(ids) => apply({ filter_added_by: ids, filter_posted_by_id_array: ids })}
          />
        )}
      </FilterRow>
    </View>
  );
}

interface CategoryPillProps {
  value?: Id;
  name?: string;
  onChange: (id: Id, name?: string) => void;
}

/** All categories in use; asked for when the list opens. */
function CategoryPill({ value, name, onChange }: CategoryPillProps) {
  const [search, setSearch] = useState<string>();
  const list = usePagedList({
    ...getActiveCategories(useAccount(), search ?? ''),
    when: search !== undefined,
  });
  const options = list.rows.map(({ uniqueId, title }) => ({
    value: uniqueId,
    label: plainText(title ?? '') || 'Title',
  }));
  return (
    <Choice
      pill
      label="Category"
      placeholder="View All"
      searchLabel="Search Category"
      emptyText="Category list not available."
      {...list}
      options={options}
      onSearch={setSearch}
      value={value || undefined}
      text={value ? name : undefined}
      onChange={(id) => onChange(id, options.find((option) => option.value === id)?.label)}
      onClear={() => onChange('')}
    />
  );
}

function PosterPill({ value, onChange }: { value: Id[]; onChange: (ids: Id[]) => void }) {
  const [search, setSearch] = useState<string>();
  const list = usePagedList({
    ...getStaff(useAccount(), { search: search ?? '' }),
    words: ourWords('list'),
    when: search !== undefined,
  });
  return (
    <Choices
      pill
      people
      selectAll={false}
      label="Posted By"
      placeholder="Anybody"
      text={`${value.length} faculty selected`}
      searchLabel="Search Faculty"
      emptyText="Faculty list is not available."
      {...list}
      options={list.rows}
      onSearch={setSearch}
      value={value}
      onChange={onChange}
    />
  );
}
