/*
 * Draws the step of a request that tells when, for whom and why, and writes the answers into the
 * form that the caller passes in. The receiver takes one of three shapes: one's own name as fixed
 * text, a department, or a person. The person is found by institute, department and search, which
 * are local state; only the option picked reaches the form. Whatever narrows that search anew also
 * drops the person picked before.
 */
import { useState } from 'react';
import { useLoad, usePagedList } from '@/api';
import { decodedName, personName, plainText, sameId, show, toast } from '@/basics';
import { Choice, DateField, type Option, optionsFrom, RadioButton, TextField } from '@/components';
import { anyStaff, getDepartments, getStaff } from '@/institute';
import type { useForm } from '@/navigation';
import { type Id, useAccount, useStored } from '@/storage';
import { getDepartmentsToIssueTo } from '../lookups';
import { type Institutes, useInventoryRoles } from '../roles';
import { isNumber } from '../rules';
import type { Wish } from './requests';

interface Props {
  form: ReturnType<typeof useForm<Wish>>;
  institutes: Institutes;
  /** A keeper asks for a department or a person. */
  forOthers: boolean;
  /** Who has raised the one that is being changed. */
  raisedBy?: string;
}

const receivers = (['Department', 'User'] as const).map((value) => ({ value, label: value }));

/** When, for whom and what for. */
export function WishFields({ form, institutes, forOthers, raisedBy }: Props) {
  const account = useAccount();
  const { studentData, facultyData } = useStored();
  const isLearner = account.kind === 'learner';
  const { values, field, change } = form;
  // The raiser's name wins where the caller gives one. Otherwise it is built from the account's
  // first name and the last name in facultyData, or the decoded one in studentData.
  const ownName =
    plainText(raisedBy) ||
    personName(account.firstName, facultyData?.lastName ?? decodedName(studentData?.lastName));
  // A learner asks for nobody else; others do so for themselves when they choose User without
  // forOthers. While issueTo is still "", someone who isn't a learner sees neither a name nor a
  // receiver field.
  const isForSelf = isLearner || (values.issueTo === 'User' && !forOthers);

  /** How long it is needed; a longer time than there can be isn't taken. */
  const time = (name: 'days' | 'hours', most: number) => ({
    ...field(name),
    keyboardType: 'decimal-pad' as const,
    maxLength: 4,
    // Text that isn't taken leaves the form as it was: "0" brings the toast, and "25" hours are
    // not stored. Empty text passes both tests, as Number("") is 0, so the field can be cleared.
    onChange: (text: string) => {
      const typed = text.trim();
      if (typed !== '' && !(isNumber(typed) && Number(typed) > 0))
        show(toast('Only numbers greater than 0 are allowed.'));
      else if (Number(typed) <= most) change({ [name]: typed });
    },
  });

  return (
    <>
      <DateField label="Expected Date" required placeholder="DD/MM/YYYY" {...field('date')} />
      {!isLearner && (
        <RadioButton
          label="Issue To"
          required
          options={receivers}
          {...field('issueTo')}
          onChange={(issueTo) => change({ issueTo, person: null })}
        />
      )}
      {isForSelf && <TextField label="Issued To" required disabled value={ownName} />}
      {!isForSelf && values.issueTo === 'Department' && <Department form={form} institutes={institutes} />}
      {!isForSelf && values.issueTo === 'User' && <Person form={form} />}
      <TextField label="Number of Days" placeholder="Enter number of days" {...time('days', 5000)} />
      <TextField label="Number of Hours" placeholder="Enter number of hours" {...time('hours', 24)} />
      <TextField
        label={isLearner ? 'Indent Note /Reason' : 'Indent Note'}
        required={isLearner}
        placeholder="Enter note"
        multiline
        maxLength={isLearner ? undefined : 200}
        {...field('note')}
      />
    </>
  );
}

/** A receiver keeps the name, which the options may not hold when the step is opened again. */
const picked = (options: readonly Option<Id>[], id: Id) =>
  options.find(({ value }) => sameId(value, id)) ?? null;

function Department({ form, institutes }: Pick<Props, 'form' | 'institutes'>) {
  // The store that is asked is left out of the options, as it can't be the receiver as well. The
  // form holds a whole option while Choice works with its id, so value, text and onChange stand
  // after the spread of the field and override what it brings.
  const departments = usePagedList(getDepartmentsToIssueTo(institutes));
  const { store, department } = form.values;
  return (
    <Choice
      {...departments}
      label="Issued To Department"
      required
      placeholder="Click to select department"
      options={departments.rows.filter(({ value }) => !sameId(value, store))}
      {...form.field('department')}
      value={department?.value}
      text={department?.label}
      onChange={(id) => form.change({ department: picked(departments.rows, id) })}
    />
  );
}

/** Somebody at one of the institutes whose stores the user keeps. */
function Person({ form }: Pick<Props, 'form'>) {
  const account = useAccount();
  const { choices } = useInventoryRoles();
  // Begins with the first institute on offer, or the account's own where the roles offer none.
  const [institute, setInstitute] = useState<Id>(choices[0]?.value ?? account.instituteId);
  const [department, setDepartment] = useState<Id>('');
  const [search, setSearch] = useState('');
  // The account as if it were at the chosen institute. Departments and staff are both asked with
  // it, so both follow a change of institute.
  const at = { ...account, instituteId: institute };
  const departments = useLoad(getDepartments(at));
  // An empty department is sent as 0, which goes with the "All" that the field below shows.
  const staff = usePagedList(
    getStaff(at, { search, limit: 10, firstOnly: true }, { ...anyStaff, selectedStream: department || 0 }),
  );
  const { person } = form.values;
  // Somebody picked under one institute or department may not belong to the next, so a new choice
  // of either calls this. Clearing the department only widens the list, and the person stays.
  const forget = () => form.change({ person: null });
  return (
    <>
      {choices.length > 1 && (
        <Choice
          label="Institute"
          options={choices}
          value={institute}
          onChange={(id) => {
            // The department's id comes from the list of the institute being left, so it goes back
            // to all along with the change.
            setInstitute(id);
            setDepartment('');
            forget();
          }}
        />
      )}
      <Choice
        label="Department"
        placeholder="All"
        {...optionsFrom(departments)}
        value={String(department) || undefined}
        onChange={(id) => {
          setDepartment(id);
          forget();
        }}
        onClear={() => setDepartment('')}
      />
      <Choice
        {...staff}
        label="Issued To User"
        required
        people
        placeholder="Click to select user"
        options={staff.rows}
        onSearch={setSearch}
        {...form.field('person')}
        value={person?.value}
        text={person?.label}
        onChange={(id) => form.change({ person: picked(staff.rows, id) })}
      />
    </>
  );
}
