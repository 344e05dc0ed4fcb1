import { useState } from 'react';
import { View } from 'react-native';
import { useLoad } from '@/api';
import { plainText, sameId } from '@/basics';
import {
  Card,
  ErrorState,
  Loaded,
  Screen,
  type ScreenProps,
  Section,
  Spinner,
  Tabs,
  Text,
} from '@/components';
import { getYearsOfInstitute } from '@/institute';
import { type Id, useStored } from '@/storage';
import { FacultyAnalysis } from './FacultyAnalysis';
import { FeesAnalysis } from './FeesAnalysis';
import { FigureCards } from './FigureCards';
import { type Filter, FilterBar } from './FilterBar';
import { InventoryAnalysis } from './InventoryAnalysis';
import { LeaveAnalysis } from './LeaveAnalysis';
import { PlacementAnalysis } from './PlacementAnalysis';
import { getInstitutes, getManagementAccessDetails, getQuickFigures } from './requests';
import { StudentAnalysis } from './StudentAnalysis';

const first = 'Student Analysis';
const placement = 'Training and Placement';

const analyses = [
  { name: first, Analysis: StudentAnalysis },
  { name: 'Faculty Analysis', Analysis: FacultyAnalysis },
  { name: 'Leave Analysis', Analysis: LeaveAnalysis },
  { name: 'Fees Analysis', Analysis: FeesAnalysis },
  { name: 'Inventory', Analysis: InventoryAnalysis },
  { name: placement, Analysis: PlacementAnalysis },
];

export default function ManagementDashboard() {
  if (useStored().facultyData) return <Dashboard />;
  return (
    <ErrorState text="An error occurred during the information retrieval process. Please log in again and retry." />
  );
}

/** The figures of the institutes, for staff who hold the management grant. */
function Dashboard() {
  const { facultyData, acaYear } = useStored();
  const institutes = useLoad(getInstitutes(facultyData));
  const years = useLoad({
    ...getYearsOfInstitute('faculty', facultyData?.instituteId),
    onReturn: false,
  });
  const access = useLoad(getManagementAccessDetails(facultyData));
  const quick = useLoad(getQuickFigures(facultyData, acaYear));

  const [tab, setTab] = useState(first);
  const [month, setMonth] = useState(() => new Date().getMonth() + 1);
  // What is picked in the filter counts from the next load on; each load draws the open tab anew.
  const [picked, setPicked] = useState<Filter>({});
  const [{ filter, round }, setLoaded] = useState({ filter: picked, round: 0 });

  const load = (next: Filter) => {
    setPicked(next);
    setLoaded({ filter: next, round: round + 1 });
  };
  const loadAll = (next: Filter) => {
    load(next);
    for (const { refresh } of [institutes, years, access, quick]) void refresh();
  };
  // Pulling down returns to the year of the settings and keeps the institute.
  const refresh = () => loadAll({ instituteId: picked.instituteId });
  const pulling = { refreshing: access.refreshing, onRefresh: refresh };

  if (access.value === undefined) {
    if (access.failed && !access.asking) return <ErrorState onRetry={refresh} />;
    return (
      <View style={{ flex: 1, justifyContent: 'center' }}>
        <Spinner large />
      </View>
    );
  }
  if (!access.value) return <Restricted {...pulling} />;

  const { instituteId, yearId = acaYear } = filter;
  const nameOf = (id?: Id) => institutes.value?.options.find(({ value }) => sameId(value, id))?.label;
  const summary = [
    tab === placement
      ? (nameOf(facultyData?.instituteId) ?? plainText(facultyData?.instituteName ?? ''))
      : (nameOf(instituteId) ?? 'All Institutes'),
    years.value?.find(({ value }) => value === yearId)?.label,
  ];

  const page = (Analysis: (typeof analyses)[number]['Analysis']) => (
    <Screen {...pulling}>
      <FilterBar
        title={tab}
        summary={summary.filter(Boolean).join(' · ')}
        institutes={institutes}
        years={years}
        value={{ ...picked, yearId: picked.yearId ?? acaYear }}
        onChange={(choice) => setPicked({ ...picked, ...choice })}
        onApply={() => load(picked)}
        onClear={() => loadAll({})}
      />
      {tab === first && (quick.value || !quick.failed) && (
        <Section title="Today">
          <Loaded load={quick}>
            {(figures) => <FigureCards answer={figures[String(instituteId)] ?? figures} />}
          </Loaded>
        </Section>
      )}
      <Loaded load={institutes}>
        {({ ids }) => (
          <Analysis
            key={round}
            scope={{ iidArray: instituteId === undefined ? ids : [instituteId], yearId: yearId ?? null }}
            month={month}
            onMonth={setMonth}
          />
        )}
      </Loaded>
    </Screen>
  );

  return (
    <Tabs
      value={tab}
      onChange={(name) => {
        if (name === tab) return;
        setTab(name);
        load(picked);
      }}
      tabs={analyses.map(({ name, Analysis }) => ({
        name,
        label: name,
        render: () => name === tab && page(Analysis),
      }))}
    />
  );
}

function Restricted(pulling: Pick<ScreenProps, 'refreshing' | 'onRefresh'>) {
  return (
    <Screen {...pulling}>
      <Card>
        <Text>
          Unfortunately, access to the management dashboard is currently restricted. Please contact your
          institute's administration for assistance in obtaining the required permissions.
        </Text>
      </Card>
    </Screen>
  );
}
