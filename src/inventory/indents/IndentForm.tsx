import { useRoute } from '@react-navigation/native';
import { type ReactElement, useState } from 'react';
import {
  firstRows,
  joinedRows,
  notSure,
  orNone,
  readNow,
  toRow,
  useAction,
  useLoad,
  usePagedList,
} from '@/api';
import { formatDate, mayLose, plainText, sameId, show, textIn, toast, wordIn } from '@/basics';
import { List, OpenForm } from '@/components';
import { closeScreen, go, useKeptForm } from '@/navigation';
import { type Account, type Id, useAccount } from '@/storage';
import { AssetRows, emptyRow, incompleteRows } from '../assets/AssetRows';
import { ItemRow } from '../assets/ItemRow';
import { FormSteps, StepHead, TooLate } from '../FormSteps';
import {
  getCentralStoreAssets,
  getKeptStores,
  getLinkedDepartments,
  getShowsStock,
  getStoreAssets,
} from '../lookups';
import { chosenId, type Indent, isPending } from '../records';
import { type Institutes, useInventoryRoles } from '../roles';
import type { IndentRequest } from '../routes';
import { areRaised } from '../rules';
import { getStoreIndents } from '../store/requests';
import { actionWords } from '../words';
import { getOwnIndents, indentChanges, raiseIndents, raiserOf, updateIndent, type Wish } from './requests';
import { WishFields } from './WishFields';

interface Filled extends Wish {
  /** The store whose assets the rows hold. */
  rowsFrom: Id;
}

function receiverOf({ issued_to_type, requester_department_id }: Indent): Wish['issueTo'] {
  if (issued_to_type !== undefined) return wordIn(issued_to_type) === 'department' ? 'Department' : 'User';
  return chosenId(requester_department_id) === '' ? '' : 'Department';
}

const startOf = (issueTo: Wish['issueTo'], indent?: Indent): Filled => ({
  store: indent?.departmentId ?? '',
  rowsFrom: indent?.departmentId ?? '',
  rows: [
    indent
      ? {
          assetId: indent.assetId ?? '',
          name: plainText(indent.assetName),
          unit: indent.UoM ?? '',
          quantity: textIn(indent.requestedQuantity),
        }
      : emptyRow,
  ],
  date: formatDate(indent?.requestor_expected_date, 'YYYY-MM-DD'),
  issueTo: indent ? receiverOf(indent) : issueTo,
  department:
    indent && chosenId(indent.requester_department_id) !== ''
      ? { value: indent.requester_department_id ?? '', label: plainText(indent.departmentName) }
      : null,
  person: null,
  days: textIn(indent?.number_of_days),
  hours: textIn(indent?.number_of_hours),
  note: textIn(indent?.request_note),
});

/** Where a new indent must appear. What a keeper asks of a store that others keep shows only among the own ones. */
const newestIndents = async (account: Account, own: Institutes, stores?: Institutes) => {
  const lists = [getOwnIndents(account, own, 'active')];
  if (stores) {
    const kept = await readNow(getKeptStores(account, stores));
    if (kept.length > 0) lists.push(getStoreIndents(account, stores, kept));
  }
  return joinedRows(...lists.map((list) => firstRows(list)));
};

/** Asks a store for assets, for oneself or as its keeper for others; or changes what was asked for. */
export default function IndentForm() {
  const { indentDetails, forOthers = false } = (useRoute().params ?? {}) as IndentRequest;
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  const now = useLoad({
    ...toRow(String(indentDetails?.uniqueId), getOwnIndents(account, own, 'active')),
    when: isReady && indentDetails !== undefined,
    onReturn: false,
  });
  if (!indentDetails) return <Form forOthers={forOthers} />;
  return (
    <OpenForm load={now}>
      {(indent) => (indent && isPending(indent) ? <Form forOthers={false} indent={indent} /> : <TooLate />)}
    </OpenForm>
  );
}

function Form({ forOthers, indent }: { forOthers: boolean; indent?: Indent }) {
  const { name, key } = useRoute();
  const account = useAccount();
  const roles = useInventoryRoles();
  const isLearner = account.kind === 'learner';
  const institutes = forOthers ? roles.stores : roles.own;
  const titles = forOthers ? ['Assets', 'Details'] : ['Store', 'Assets', 'Details'];
  const [at, setAt] = useState(0);
  const step = titles[at];
  const [tried, setTried] = useState(false);
  const showsStock = useLoad(getShowsStock(account)).value;

  /** A learner asks for nobody else. */
  const read = (one?: Indent): Filled => ({
    ...startOf(forOthers ? 'Department' : 'User', one),
    ...(isLearner && { issueTo: 'User' }),
  });
  const [start] = useState(() => read(indent));
  const form = useKeptForm<Filled>({
    name: indent ? `indent ${indent.uniqueId}` : forOthers ? 'indent for others' : 'indent',
    keep: (typed) => typed,
    start,
    rowIds: { rows: ({ assetId }) => assetId },
    check: (wish) => {
      const missing = {
        date: wish.date ? undefined : 'Choose the expected date.',
        issueTo: wish.issueTo ? undefined : 'Choose whom it is for.',
        department:
          !isLearner && wish.issueTo === 'Department' && !wish.department
            ? 'Choose the department.'
            : undefined,
        person: forOthers && wish.issueTo === 'User' && !wish.person ? 'Choose the person.' : undefined,
        note: isLearner && !wish.note.trim() ? 'Write down what it is for.' : undefined,
      };
      return missing;
    },
  });
  const { values, change } = form;

  const ownOnes = getOwnIndents(account, roles.own, 'active');
  const close = () => closeScreen(name as 'CreateIndentRequest', key);
  const readNewest = () => newestIndents(account, roles.own, forOthers ? roles.stores : undefined);
  const saving = useAction<Filled, Indent[]>({
    draft: form.draft,
    latest: async (wish) => {
      const now = indent && (await readNow(toRow(String(indent.uniqueId), ownOnes)));
      return now ? form.onTop(read({ ...indent, ...now })) : wish;
    },
    ask: (wish) =>
      indent
        ? updateIndent(account, institutes, indent.uniqueId, wish)
        : raiseIndents(account, institutes, wish, forOthers),
    // A change may be sent twice, a new indent may not.
    mayRepeat: indent !== undefined,
    ...(!indent && {
      before: () => orNone(readNewest()),
      arrived: async (wish: Filled, before: Indent[]) => {
        const old = new Set(before.map(({ uniqueId }) => String(uniqueId)));
        const added = (await readNewest()).filter(({ uniqueId }) => !old.has(String(uniqueId)));
        // More than was asked for: older ones may be among them, which the portal had refused to list.
        if (old.size === 0 && added.length > wish.rows.length) return notSure;
        return areRaised(wish.rows, raiserOf(account, wish, forOthers), added) ? {} : undefined;
      },
    }),
    earlierText: `Your first attempt has arrived after all, but not what you have changed since. ${
      forOthers
        ? 'Please look at the indent in the list before you raise another one.'
        : 'You find the indent in your list, where it can be changed.'
    }`,
    earlier: () => {
      form.saved();
      close();
    },
    changes: indentChanges,
    done: ({ message }) => {
      form.saved();
      const said = indent ? 'Raised Indent Updated Successfully!' : 'Indent Raised Successfully!';
      show(toast(message || said, 'long'));
    },
    opens: () => {
      // The details of a changed one, which lie behind the form, show what was before.
      if (indent) void go(isLearner ? 'StudentRaiseIndent' : 'FacultyInventoryNewBottomTabs');
      else close();
    },
    words: actionWords(indent ? 'Failed to update Raised Indent!' : 'Indent Raised Failed!'),
  });

  const next = () => {
    if (step === 'Store') {
      const { store, rowsFrom, department } = values;
      if (store === '') return show(toast('Please select the department.'));
      // Assets of one store aren't asked of another, and it doesn't issue to itself.
      if (!sameId(store, rowsFrom)) change({ rowsFrom: store, rows: [emptyRow] });
      if (sameId(store, department?.value)) change({ department: null });
    }
    if (step === 'Assets') {
      setTried(true);
      const problem = incompleteRows(values.rows);
      if (problem) return show(toast(problem));
    }
    if (step !== 'Details') return setAt(at + 1);
    const send = async (wish: Filled) => {
      const isUnknown = indent && indent.request_note === undefined && !wish.note;
      if (await mayLose(isUnknown ? ['note'] : [], 'indent')) await saving.run(wish);
    };
    form.submit(send, () => show(toast('Please fill all mandatatory data')));
  };
  const steps = {
    at,
    titles,
    onNext: next,
    onBack: () => setAt(at - 1),
    action: indent ? 'Save' : 'Raise Indent',
    busy: saving.running,
    disabled: !roles.isReady,
  };
  if (step === 'Store')
    return (
      <FormSteps {...steps} ownScroll>
        <Stores
          head={<StepHead at={at} titles={titles} />}
          institutes={institutes}
          isReady={roles.isReady}
          value={values.store}
          onChange={(store) => change({ store })}
        />
      </FormSteps>
    );
  return (
    <FormSteps {...steps}>
      {step === 'Assets' ? (
        <AssetRows
          assets={(search) => ({
            ...(forOthers
              ? getCentralStoreAssets(institutes, search)
              : getStoreAssets(account, institutes, values.store, search)),
            when: roles.isReady,
          })}
          rows={values.rows}
          onChange={(rows) => change({ rows })}
          disabled={saving.running}
          tried={tried}
          refusal={`Only numbers greater than ${isLearner ? 0 : 0.5} are allowed.`}
          showsStock={showsStock}
          single={indent !== undefined}
        />
      ) : (
        <WishFields
          form={form}
          institutes={institutes}
          forOthers={forOthers}
          raisedBy={indent?.raisedByUserName}
        />
      )}
    </FormSteps>
  );
}

interface StoresProps {
  head: ReactElement;
  institutes: Institutes;
  isReady: boolean;
  value: Id;
  onChange: (store: Id) => void;
}

function Stores({ head, institutes, isReady, value, onChange }: StoresProps) {
  const account = useAccount();
  const departments = usePagedList({ ...getLinkedDepartments(account, institutes), when: isReady });
  return (
    <List
      {...departments}
      loading={departments.loading || !isReady}
      header={head}
      emptyText="No department is linked to you yet."
      renderRow={({ value: id, label, note }) => (
        <ItemRow
          radio
          title={label}
          lines={[note ?? '']}
          chosen={sameId(id, value)}
          onPress={() => onChange(id)}
        />
      )}
    />
  );
}
