import { useNavigation } from '@react-navigation/native';
import { useAction, useLoad } from '@/api';
import { appConfig, sameId, toast } from '@/basics';
import { Button, Card, Choice, Loaded, ProgressDialog, Row, Screen, Section } from '@/components';
import { getYearsOfInstitute, readYears, type Year } from '@/institute';
import { go } from '@/navigation';
import { academicYear, academicYearLabel, chooseChildAndYear, type ParentData, useStored } from '@/storage';
import { birthDate } from '../profile/profile';
import { ChildPicker } from './ChildPicker';
import type { Kid } from './requests';
import { useKids } from './useKids';

const words = { offline: toast('Please check internet connection..!') };

const detailsOf = (kid?: Kid): [label: string, value: string | undefined][] => [
  ['First Name', kid?.firstName],
  ['Last Name', kid?.lastName],
  ['DOB', kid?.dob && birthDate(kid.dob)],
  ['Mobile Number', kid?.mobile_number],
  ['Email ID', kid?.student_email],
];

/** Years differ by institute: the one of the same name goes on, else the first that is listed. */
const yearLike = (label: string, years: Year[]): Year =>
  years.find((year) => year.label === label) ?? years[0] ?? { value: '', label: '' };

export default function ParentProfile() {
  const parent = useStored().ParentDeatils?.parentData;
  return parent ? <Profile parent={parent} /> : null;
}

function Profile({ parent }: { parent: ParentData }) {
  const stored = useStored();
  const navigation = useNavigation();
  const year = { value: String(academicYear(stored) ?? ''), label: academicYearLabel(stored) ?? '' };
  const years = useLoad({ ...getYearsOfInstitute('parent', parent.iid), words });
  const kids = useKids(parent, { words });
  // The chosen year shows while the others are awaited.
  const options = years.value ?? (year.label ? [year] : []);

  const changeInstitute = useAction({
    ask: (child: Kid) => getYearsOfInstitute('parent', child.InstituteId ?? parent.iid).ask(),
    accept: getYearsOfInstitute('parent').accept,
    mayRepeat: true,
    // Whoever has gone on to another screen isn't given another child under it.
    done: (reply, child) =>
      navigation.isFocused() && chooseChildAndYear({ child, year: yearLike(year.label, readYears(reply)) }),
    words: {
      ...words,
      failed: toast('Something went wrong. Please try again after some time.'),
    },
  });
  const selectKid = (child: Kid) =>
    sameId(child.InstituteId ?? parent.iid, parent.iid)
      ? chooseChildAndYear({ child, year })
      : changeInstitute.run(child);

  const refresh = () => Promise.all([years.refresh(), kids.refresh()]);
  return (
    <Screen refreshing={kids.refreshing} onRefresh={refresh}>
      <Choice
        label="Academic Year"
        placeholder="Select Academic Year"
        options={options}
        value={year.value}
        onChange={(id) => {
          const chosen = options.find(({ value }) => value === id);
          if (chosen) void chooseChildAndYear({ year: chosen });
        }}
      />
      <Loaded load={{ ...kids, refresh }} count={2} height={152}>
        {(list) => (
          <>
            <ChildPicker
              kids={list}
              chosen={kids.chosen}
              choosing={changeInstitute.running}
              onChoose={(child) => void selectKid(child)}
            />
            <Section title="Kids Details">
              <Card>
                {detailsOf(kids.chosen).map(([label, value]) => (
                  <Row key={label} label={label} value={value} />
                ))}
              </Card>
            </Section>
          </>
        )}
      </Loaded>
      <ProgressDialog open={changeInstitute.running} text="Please wait..." />
      <Section title="Account Details">
        <Card>
          <Row label="User ID" value={parent.parentLoginID} />
          <Row label="Password" value="********" />
        </Card>
      </Section>
      <Section title="App Details">
        <Card>
          <Row label="App Version" value={appConfig.appVersion} />
        </Card>
      </Section>
      <Button full kind="tint" icon="sign-out-alt" label="Sign Out" onPress={() => void go('SignOut')} />
    </Screen>
  );
}
