import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { commonWords, Problem, reload, useAction, useFront, useLoad, usePagedList } from '@/api';
import { capitalised, formatDate, personName, sameId, show, toast, wordIn } from '@/basics';
import {
  Button,
  Card,
  Choice,
  EmptyState,
  FilterRow,
  FullPage,
  Icon,
  List,
  optionsFrom,
  PageTitle,
  QrCode,
  Screen,
  Spinner,
  Status,
  Switch,
  space,
  Text,
} from '@/components';
import { useParams, useStaysInView } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { useHostelRights } from '../rights';
import {
  dayOf,
  findOccupants,
  getBuildings,
  getLinkedInstitutes,
  getOccupants,
  getOwnInstitutes,
  getSlots,
  hasScanned,
  isPresent,
  makeSlotCode,
  mark,
  markingWords,
  type Occupant,
  occupantKey,
  occupantsAction,
  readOccupant,
  type Scope,
  type Slot,
} from './requests';
import { slotTimes } from './slots';

const nobody = { institute: '', building: '', floor: '', role: '', userId: '' } as const;
type Filter = Omit<Scope, 'day' | 'slotId'>;

const slotText = ({ slotName, startTime, endTime, slotId }: Slot) =>
  [slotName || `Slot ${slotId}`, startTime && endTime && slotTimes(`${startTime}-${endTime}`)]
    .filter(Boolean)
    .join(', ');

/** Who is in the hostel at one hour of a day. */
export default function AttendanceLog() {
  const { selectedDate } = useParams<'AttendanceLog'>();
  const day = dayOf(selectedDate);
  const account = useAccount();
  const rights = useHostelRights();
  const [chosenSlot, setSlot] = useState<Id>();
  const [filter, setFilter] = useState<Filter>(nobody);
  const [status, setStatus] = useState('');
  const [search, setSearch] = useState('');
  const [editing, setEditing] = useState(false);
  const [code, setCode] = useState<{ text: string; slot: Slot }>();
  /** Whom one has marked in this pass: they stay in view, or the next one would slip under the finger. */
  const [marked, setMarked] = useState<string[]>([]);
  // It stands on the hostel's desk until everybody has scanned it.
  useStaysInView(code !== undefined);

  const slots = useLoad(getSlots(account, day));
  const slot = slots.value?.find((one) => sameId(one.slotId, chosenSlot)) ?? slots.value?.[0];
  const slotId = slot?.slotId ?? '';
  const own = useLoad(getOwnInstitutes(account));
  const institutes = useLoad(getLinkedInstitutes(account));
  const buildings = useLoad(getBuildings(filter.institute || account.instituteId));
  const found = useLoad(findOccupants(account, search));
  const scope: Scope = { day, slotId, ...filter };
  const occupants = usePagedList({
    ...getOccupants(account, scope, own.value),
    when: slotId !== '' && !own.loading,
    // The portal can't pick them by this.
    shown: status
      ? (one) => isPresent(one) === (status === 'present') || marked.includes(occupantKey(one))
      : undefined,
  });
  useFront(() => void reload(occupantsAction));

  const read = (occupant: Occupant) => readOccupant(account, scope, occupant, own.value ?? []);
  const readAnew = async (occupant: Occupant) => {
    const now = await read(occupant).catch(() => undefined);
    if (now) occupants.replace(now);
  };
  const marking = useAction<Occupant, Occupant>({
    rowOf: occupantKey,
    before: async (occupant) => {
      if (!isPresent(occupant) || occupant.loguniqueid) return occupant;
      // A mark can be undone only by its id, which couldn't be read when it was made.
      const now = await read(occupant);
      if (!now?.loguniqueid) throw new Problem('refused');
      return now;
    },
    ask: (_, now) => mark(account, scope, now),
    accept: ({ status }) => wordIn(status) === 'success',
    arrived: async (occupant) => {
      const now = await read(occupant);
      return now && isPresent(now) !== isPresent(occupant) ? {} : undefined;
    },
    done: async ({ message }, occupant) => {
      if (message) show(toast(message, 'long'));
      // What is done shows, also when the connection ends now.
      const attendance = isPresent(occupant) ? {} : { Manual: '1' };
      occupants.replace({ ...occupant, attendance, loguniqueid: undefined });
      await readAnew(occupant);
    },
    // Somebody else may have marked the occupant meanwhile.
    failed: (_, occupant, problem) => void (problem === 'refused' && readAnew(occupant)),
    words: markingWords,
  });
  const coding = useAction({
    ask: (of: Slot) => makeSlotCode(account, of.slotId),
    accept: ({ success, insertQrId }) => success === 'true' && !!insertQrId,
    mayRepeat: true,
    done: ({ insertQrId }, of) => setCode({ text: `${insertQrId}-${day}`, slot: of }),
    words: commonWords,
  });

  const floors = buildings.value?.find(({ value }) => sameId(value, filter.building))?.floors;
  const choose = (some: Partial<Filter>) => setFilter((now) => ({ ...now, ...some }));
  const noSlot = slots.value?.length === 0;
  const edit = () => {
    if (!editing) return setEditing(rights.can('Occupant Attendance', 'edit'));
    setEditing(false);
    setMarked([]);
    void occupants.refresh();
  };
  return (
    <Screen
      ownScroll
      footer={
        !noSlot && (
          <View style={styles.actions}>
            <Button
              kind={editing ? 'filled' : 'tint'}
              icon={editing ? 'check' : 'pen'}
              label={editing ? 'Done' : 'Edit'}
              disabled={rights.loading || !slot}
              onPress={edit}
            />
            <Button
              kind="tint"
              icon="qrcode"
              label="Show QR Code"
              loading={coding.running}
              disabled={!slot}
              onPress={() => slot && void coding.run(slot)}
            />
          </View>
        )
      }
    >
      <List
        {...occupants}
        loading={occupants.loading || slots.loading}
        failed={occupants.failed || slots.failed}
        retry={slots.failed ? () => void slots.refresh() : occupants.retry}
        header={
          <View style={{ gap: space.small }}>
            <PageTitle text={formatDate(day, 'Do MMM, YYYY')} />
            {(slots.value?.length ?? 0) > 0 && (
              <Choice<Id>
                label="Slot"
                options={(slots.value ?? []).map((slot) => ({ value: slot.slotId, label: slotText(slot) }))}
                value={slotId}
                onChange={setSlot}
              />
            )}
            <FilterRow>
              <Choice<Id>
                pill
                label="Occupant"
                placeholder="All"
                people
                {...optionsFrom(found)}
                onSearch={setSearch}
                value={filter.userId || undefined}
                onChange={(userId) => choose({ userId })}
                onClear={() => choose({ userId: '' })}
              />
              <Choice<Id>
                pill
                label="Institute Short Name"
                {...optionsFrom(institutes)}
                value={filter.institute || undefined}
                // Another institute has other buildings, and another building other floors.
                onChange={(institute) => choose({ institute, building: '', floor: '' })}
                onClear={() => choose({ institute: '', building: '', floor: '' })}
              />
              <Choice<Id>
                pill
                label="Building Name"
                {...optionsFrom(buildings)}
                emptyText="No Building in the selected Institute."
                value={filter.building || undefined}
                onChange={(building) => choose({ building, floor: '' })}
                onClear={() => choose({ building: '', floor: '' })}
              />
              <Choice<Id>
                pill
                label="Floor Name"
                options={floors ?? []}
                emptyText={
                  filter.building
                    ? 'Floor not found for the selected building.'
                    : 'Select a building to get the floor list.'
                }
                value={filter.floor || undefined}
                onChange={(floor) => choose({ floor })}
                onClear={() => choose({ floor: '' })}
              />
              <Choice
                pill
                label="Occupant Role"
                options={[
                  { value: 'student', label: 'Student' },
                  { value: 'employee', label: 'Employee' },
                ]}
                value={filter.role || undefined}
                onChange={(role) => choose({ role })}
                onClear={() => choose({ role: '' })}
              />
              <Choice
                pill
                label="Attendance Status"
                options={[
                  { value: 'present', label: 'Present' },
                  { value: 'absent', label: 'Absent' },
                ]}
                value={status || undefined}
                onChange={setStatus}
                onClear={() => setStatus('')}
              />
            </FilterRow>
          </View>
        }
        renderRow={(occupant) => (
          <OccupantRow
            occupant={occupant}
            editing={editing}
            marking={marking.runs(occupantKey(occupant))}
            barred={marking.running}
            onMark={() => {
              setMarked((now) => [...now, occupantKey(occupant)]);
              void marking.run(occupant);
            }}
          />
        )}
        empty={
          <EmptyState
            icon="users"
            text={
              noSlot ? 'No slot avaiable for the selected day.' : 'No details found as per applied filter.'
            }
          />
        }
      />
      <FullPage open={code !== undefined} title="Hostel Attendance" onClose={() => setCode(undefined)}>
        <View style={styles.code}>
          {code && (
            <>
              <Text kind="title" center>
                {slotText(code.slot)}
              </Text>
              <Text center>{formatDate(day, 'Do MMM, YYYY')}</Text>
              <QrCode text={code.text} size={260} />
            </>
          )}
          <Text center>Residents scan this code to mark themselves present.</Text>
        </View>
      </FullPage>
    </Screen>
  );
}

interface RowProps {
  occupant: Occupant;
  editing: boolean;
  marking: boolean;
  /** Somebody else's mark is under way. */
  barred: boolean;
  onMark: () => void;
}

function OccupantRow({ occupant, editing, marking, barred, onMark }: RowProps) {
  const { erpId, fname, lname, instituteName, occupant_role, buildingName, roomNumber } = occupant;
  const name = personName(fname, lname);
  const present = isPresent(occupant);
  const who = (
    <View style={{ flex: 1 }}>
      <Text kind="note" tone="quiet">
        {erpId}
      </Text>
      <Text kind="strong">{name}</Text>
      <Text tone="quiet">{[instituteName, capitalised(occupant_role)].filter(Boolean).join(' | ')}</Text>
      <Text tone="quiet">{[buildingName, roomNumber].filter(Boolean).join(' | ')}</Text>
    </View>
  );
  return (
    <Card>
      {editing && !marking ? (
        <Switch
          label={`${name} present`}
          content={who}
          value={present}
          disabled={barred || hasScanned(occupant)}
          onChange={onMark}
        />
      ) : (
        <View style={styles.row}>
          {who}
          {marking ? (
            <Spinner />
          ) : (
            <Status word={present ? 'Present' : 'Absent'} tone={present ? 'green' : 'quiet'} />
          )}
        </View>
      )}
      {hasScanned(occupant) && (
        <View style={styles.scanned}>
          <Icon name="qrcode" size={14} />
          <Text kind="note" tone="green">
            Scanned the code
          </Text>
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: space.small },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  scanned: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  code: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.page, padding: space.page },
});
