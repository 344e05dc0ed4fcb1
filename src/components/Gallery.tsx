import { useRef, useState } from 'react';
import { View } from 'react-native';
import { confirm, show, showToastMessage, snackbar, toast } from '@/basics';
import {
  AlertDialog,
  Amount,
  type AskedAnswers,
  AskedField,
  type AskedKind,
  Attachments,
  Avatar,
  Badge,
  BarChart,
  BottomSheet,
  Button,
  ButtonComponent,
  Card,
  CardView,
  Carousel,
  Checkbox,
  Chips,
  Choice,
  Choices,
  Countdown,
  chartColors,
  colors,
  DateField,
  DecisionDialog,
  Dialog,
  DraggableBottomSheet,
  type DraggableBottomSheetHandle,
  EmptyState,
  ErrorState,
  Figure,
  Figures,
  FilterDateSelection,
  FilterRow,
  Filters,
  Grid,
  Html,
  Icon,
  ImageContainer,
  KeyboardAwareInputBox,
  LineChart,
  Menu,
  Picture,
  ProgressBar,
  ProgressDialog,
  type Question,
  QuestionView,
  RadioButton,
  ResultDialog,
  Ring,
  Row,
  Screen,
  SearchField,
  Section,
  ShareBar,
  Sheet,
  Skeleton,
  Spinner,
  Status,
  Switch,
  Text,
  TextField,
  TimeField,
  Timeline,
} from './index';

const askedKinds: AskedKind[] = ['text', 'lines', 'decimal', 'date', 'choice', 'radio', 'several', 'file'];

function Registration() {
  const [answers, setAnswers] = useState<AskedAnswers>({});
  return askedKinds.map((kind) => (
    <AskedField
      key={kind}
      asked={{
        id: kind,
        kind,
        label: `A ${kind}`,
        required: kind === 'text',
        options: semesters.slice(0, 3),
      }}
      value={answers[kind]}
      onChange={(answer) => setAnswers({ ...answers, [kind]: answer })}
      files={{ hint: 'JPEG, PNG or PDF, up to 5 MB' }}
    />
  ));
}

const icons = [
  'home',
  'bell',
  'comments-o',
  'rupee',
  'x-circle',
  'users',
  'user-tie',
  'google',
  'no-such-icon',
];
const semesters = ['I', 'II', 'III', 'IV', 'V', 'VI', 'VII', 'VIII', 'IX', 'X'].map((number, at) => ({
  label: `Semester ${number}${at === 4 ? ' of the four-year programme in Computer Science and Engineering' : ''}`,
  value: String(at + 1),
}));

const question: Question = {
  id: '1',
  kind: 'several',
  text: 'Which of these relations are in <b>third normal form</b>?',
  explanation: 'The second one has a key of its own.',
  options: [
    { id: '1', text: 'Orders with the names and the addresses of the customers who placed them' },
    { id: '2', text: 'R(<u>a</u>, b) with a &rarr; b', correct: true },
  ],
};

const people = Array.from({ length: 140 }, (_, at) => ({
  label:
    ['Asha Kulkarni', 'Ravi Patil', 'Venkatanarasimharajuvaripeta Subramaniam-Krishnamurthy'][at % 3] ?? '',
  note: `21CS${String(at + 1).padStart(3, '0')}`,
  value: at + 1,
}));

/** Answers like the portal: twenty at a time, searched there. */
function usePeople() {
  const [search, onSearch] = useState('');
  const [count, setCount] = useState(20);
  const [loadingMore, setLoadingMore] = useState(false);
  const found = people.filter(({ label, note }) => `${label} ${note}`.includes(search));
  const more = () => {
    if (loadingMore || count >= found.length) return;
    setLoadingMore(true);
    setTimeout(() => {
      setCount(count + 20);
      setLoadingMore(false);
    }, 400);
  };
  return { options: found.slice(0, count), complete: count >= found.length, more, loadingMore, onSearch };
}

const formatted = `<p>See the <b>notice</b> on <a href="https://example.org">the page</a>. Water is H<sub>2</sub>O,
and V<sub>CE</sub> = 2x<sup>2</sup> + 10<sup>-3</sup>.</p>
<ol type="a" start="3"><li>Third</li><li>Fourth</li></ol>
<table><tr><th rowspan="2">Unit</th><th colspan="2">Hours</th></tr><tr><th>Lecture</th><th>Practical</th></tr>
<tr><td>Trees and graphs, with their proofs</td><td>12</td><td>6</td></tr></table>`;

/** Every piece on one page, to look at while changing one. */
export default function Gallery() {
  const [open, setOpen] = useState('');
  const [chosen, setChosen] = useState(['1']);
  const [name, setName] = useState('');
  const [box, setBox] = useState('');
  const [day, setDay] = useState('2027-01-15');
  const [time, setTime] = useState('13:05');
  const [ticked, setTicked] = useState(true);
  const [filter, setFilter] = useState('1');
  const [semester, setSemester] = useState<string>();
  const [several, setSeveral] = useState(['1', '2']);
  const [guests, setGuests] = useState<number[]>([]);
  const [search, setSearch] = useState('');
  const found = usePeople();
  const [until] = useState(() => new Date(Date.now() + 310_000));
  const sheet = useRef<DraggableBottomSheetHandle>(null);
  const close = () => setOpen('');
  const opener = (label: string, onPress = () => setOpen(label)) => (
    <Button key={label} label={label} kind="tint" onPress={onPress} />
  );

  return (
    <Screen footer={<Button label="Pay (₹ 14500.50/-)" full />}>
      <Section title="Fees" action={<Button label="View All" kind="plain" />}>
        <Card>
          <View style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
            <Text kind="heading">Upcoming Installment</Text>
            <Status word="Pending" tone="amber" />
          </View>
          <Row label="Tuition fee" value={<Amount value={12000} tone="green" />} />
          <Row label="Laboratory fee" value={<Amount value="2500.5" end="/-" tone="red" />} />
          <Row label="Department" value="Computer Science and Engineering (Artificial Intelligence)" />
          <Row label="Remark" value="" />
          <Button label="Pay Now" icon="arrow-right" full />
          <Button label="Choose another way to pay" kind="tint" full />
          <Button label="Loading" loading full />
          <Button label="Disabled" disabled full />
        </Card>
      </Section>
      <Section title="Questions">
        <QuestionView
          number="3)"
          note={<Text tone="quiet">2 marks</Text>}
          question={question}
          answer={chosen}
          onAnswer={setChosen}
        />
        <QuestionView solved number="3)" question={question} answer={chosen} />
      </Section>
      <Section title="Icons, people, pictures">
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 12, alignItems: 'center' }}>
          {icons.map((icon) => (
            <Icon key={icon} name={icon} />
          ))}
          <Avatar name="Asha Kulkarni" size={48} />
          <Avatar name="Ravi" source="/nothing/" />
          <Picture source="/none.png" size={48} radius={8} />
          <ImageContainer source="/none.png" style={{ width: 48, height: 48 }} />
          <Spinner />
          <Badge count={3} />
          <Figure value={12} tone="amber" />
          <Countdown to={until} />
          <Figure />
        </View>
      </Section>
      <Section title="Chips and older pieces">
        <Filters options={semesters.slice(0, 3)} value={filter} onChange={setFilter} />
        <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
          <Chips title="All" isSelected />
          <Chips title="Pending" border={{ borderWidth: 1, borderColor: '#ccc' }} />
          <Chips defaultValue="Select category" icon={<Icon name="chevron-down" size={12} />} />
        </View>
        <ButtonComponent
          label="Apply"
          btnColor="#155AC2"
          labelColor="#fff"
          padding={10}
          icon={<Icon name="plus" />}
        />
        <CardView borderColor="#ccc" padding={10} borderRadius={8} backgroundColor="#fff">
          <Text>A card set through single values</Text>
        </CardView>
        <KeyboardAwareInputBox value={box} onChangeText={setBox} placeholder="Remark" />
      </Section>
      <Section title="Fields">
        <TextField
          label="Name"
          required
          value={name}
          onChange={setName}
          placeholder="As on the certificate"
        />
        <TextField label="UTR Number" value="SBIN0123456" error="The UTR Number is already used." />
        <TextField label="Password" password icon="lock" value="secret" />
        <TextField label="Reason" multiline note="At most 200 characters" />
        <TextField label="Account" disabled value="Fixed" />
        <Choice label="Semester" required options={semesters} value={semester} onChange={setSemester} />
        <Choices label="Semesters" options={semesters} value={several} onChange={setSeveral} />
        <Choices people label="Posted By" {...found} value={guests} onChange={setGuests} />
        <SearchField value={search} onChange={setSearch} placeholder="Search Faculty" />
        <Choice label="Batch" options={semesters.slice(0, 3)} value="1" onChange={() => {}} />
      </Section>
      <Section
        title="Choices"
        action={<Menu items={[{ label: 'Delete', icon: 'trash', danger: true, onPress: close }]} />}
      >
        <DateField label="From" value={day} onChange={setDay} />
        <TimeField label="Start Time" value={time} onChange={setTime} />
        <Checkbox label="Notify again" value={ticked} onChange={setTicked} />
        <Switch label="Present" value={ticked} onChange={setTicked} />
        <RadioButton
          options={[
            { label: 'Full day', value: true },
            { label: 'Half day', value: false },
          ]}
          value={ticked}
          onChange={setTicked}
        />
        <ProgressBar value={0.6} />
      </Section>
      <Section title="A form made by the institute">
        <Registration />
      </Section>
      <Section title="Charts">
        <Carousel>
          <Card>
            <Ring
              total="73"
              caption="Students"
              slices={[
                { label: 'Male', value: 38, color: chartColors.male },
                { label: 'Female', value: 35, color: chartColors.female },
              ]}
            />
          </Card>
          <Card>
            <Ring total="0" caption="Students" slices={[]} />
          </Card>
        </Carousel>
        <Card>
          <LineChart
            places={['28', '29', '30', '31', '01', '02', '03', '04', '05', '06']}
            across="Days"
            up="No of views"
            top={34}
            series={[
              { label: 'Student', color: colors.blue, values: [2, 9, 14, 20, 22, 22, 25, 29, 30, 34] },
              { label: 'Teaching', color: colors.green, values: [1, 4, 5, 5, 6, 6, 6, 7, 8, 8] },
              { label: 'Non-teaching', color: colors.amber, values: [0, 0, 1, 1, 1, 2, 2, 2, 2, 3] },
            ]}
          />
          <BarChart
            places={['student', 'teaching', 'nonTeaching']}
            series={[
              { label: 'Assigned', color: colors.blue, values: [120, 12, 4] },
              { label: 'View', color: colors.green, values: [86, 11, 0] },
            ]}
          />
        </Card>
        <Card>
          <ShareBar text="35 Female Students" value={35} of="73" color={chartColors.female} />
          <Figures
            figures={[
              { label: 'Total Order', value: 42 },
              { label: 'Yet to approve', value: 3 },
            ]}
          />
        </Card>
      </Section>
      <Section title="Text from the server">
        <Card>
          <Html html={formatted} />
        </Card>
      </Section>
      <Section title="Filters, decisions, files">
        <FilterRow>
          <Choice pill label="Semester" options={semesters} value={semester} onChange={setSemester} />
          <FilterDateSelection label="From Date" currentSelected={day} onSelect={setDay} />
        </FilterRow>
        <Card>
          <Timeline
            entries={[
              { title: 'Level 1', note: 'Class Teacher', status: { word: 'Approved', tone: 'green' } },
              { title: 'Level 2', note: 'Head of Department', status: { word: 'Pending', tone: 'amber' } },
            ]}
          />
        </Card>
        <Attachments
          files={['timetable.pdf', 'results.xlsx', 'board.png'].map((file) => ({ name: file, uri: file }))}
          onAdd={close}
          onRemove={close}
        />
      </Section>
      <Section title="Notices and dialogs">
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
          {opener('toast', () => show(toast('Copied to the clipboard', 60000)))}
          {opener('snackbar', () => show(snackbar('Please Check Your Internet Connection', 'long')))}
          {opener('status', () => showToastMessage('fail', 'Failed', 'The leave could not be approved.'))}
          {opener('confirm', async () => {
            const yes = await confirm({
              title: 'Sign Out',
              message: 'Do you really want to sign out?',
              yes: 'Sign Out',
            });
            show(toast(yes ? 'Yes' : 'No'));
          })}
          {['dialog', 'choices', 'decision', 'result', 'progress', 'alert', 'error', 'bottom', 'sheet'].map(
            (label) => opener(label),
          )}
          {opener('draggable', () => sheet.current?.openBottomSheet())}
        </View>
      </Section>
      <Section title="States">
        <Grid>
          <Skeleton />
          <Skeleton />
          <Skeleton />
        </Grid>
        <EmptyState text="No notices found" />
        <ErrorState onRetry={() => {}} />
      </Section>

      <Dialog
        open={open === 'dialog'}
        title="Remark"
        action={{ label: 'Save', onPress: close }}
        onClose={close}
      >
        <TextField label="Remark" />
        <Button label="Ask" kind="plain" onPress={() => confirm({ message: 'A question above a dialog' })} />
      </Dialog>
      <Dialog open={open === 'choices'} title="Select Payment Gateway" onClose={close} closeOnPressMask>
        <Button label="First Bank" kind="tint" full onPress={close} />
        <Button label="Second Bank" kind="tint" full onPress={close} />
      </Dialog>
      <DecisionDialog
        open={open === 'decision'}
        title="Leave Request"
        message="Are you sure you want to approve request ?"
        placeholder="Enter your remark here"
        requiredText="Please add a remark to proceed."
        decisions={[
          { label: 'Approve', decide: async () => true },
          { label: 'Provisional Approval', decide: async () => false },
        ]}
        onClose={close}
      />
      <ResultDialog
        open={open === 'result'}
        title="Payment Successful"
        text="₹ 14500.50 paid"
        onClose={close}
      />
      <ProgressDialog open={open === 'progress'} text="Waiting to Confirm Payment" />
      <AlertDialog
        show={open === 'alert'}
        title="Room Request"
        message="Your request was sent."
        onClose={close}
      />
      <AlertDialog
        isError
        show={open === 'error'}
        title="Room Request"
        message="No room is free."
        onClose={close}
      />
      <BottomSheet
        open={open === 'bottom'}
        close={close}
        WrapperComponent={() => <Text center>At the bottom</Text>}
      />
      <Sheet
        open={open === 'sheet'}
        sheetSize={{ height: '50%', width: '80%' }}
        WrapperComponent={() => <Button label="Close" kind="plain" onPress={close} />}
      />
      <DraggableBottomSheet ref={sheet} height={400}>
        {semesters.map(({ label }) => (
          <Text key={label} style={{ paddingVertical: 14 }}>
            {label}
          </Text>
        ))}
      </DraggableBottomSheet>
    </Screen>
  );
}
