import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { findRow, isDone, readNow, useAction, useLoad } from '@/api';
import { confirm, plainText, sameId, show } from '@/basics';
import {
  Button,
  Card,
  EmptyState,
  FullPage,
  Loaded,
  Menu,
  ProgressDialog,
  Screen,
  Section,
  Status,
  space,
  Text,
  TextField,
} from '@/components';
import { closeScreen, untilClosed, useForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { categoryChanges } from '../categoryRequests';
import { CategoryStatus } from '../newCategory';
import type { NoticeCategory } from '../requests';
import { answerOr, sayAnswer } from '../words';
import { AssignAccess } from './AssignAccess';
import { statusMark } from './CategoryGrant';
import {
  type AccessHolder,
  type CategoryChange,
  categoryAction,
  deleteCategory,
  getAccessHolders,
  getCategories,
  getCategory,
  holdersAction,
  removeAccess,
  updateCategory,
  usersAction,
} from './requests';

/** One category, and the staff who may post in it. */
export default function ViewCategory() {
  const { category: listed } = useParams<'viewcategory'>();
  const { uniqueId } = listed;
  const account = useAccount();
  const load = useLoad(getCategory(account, uniqueId));
  const holders = useLoad(getAccessHolders(account, uniqueId));
  const [editing, setEditing] = useState(false);
  const [granting, setGranting] = useState(false);
  const category = load.value ?? listed;
  const { status } = category;

  const switching = useUpdate(category, (now, { status }) => ({ ...now, status }));
  const deleting = useAction({
    ask: () => deleteCategory(account, uniqueId),
    arrived: async () => {
      const left = await findRow(getCategories(account, ''), (one) => sameId(one.uniqueId, uniqueId));
      return left ? undefined : { message: 'The category has been deleted.' };
    },
    accept: isDone,
    changes: categoryChanges,
    done: ({ message }) => {
      closeScreen('viewcategory');
      show(untilClosed(message ?? '', 'Close'));
    },
    words: answerOr('list'),
  });
  const removing = useAction<AccessHolder>({
    rowOf: ({ id }) => id,
    ask: (holder) => removeAccess(account, uniqueId, holder, category.addedOn),
    accept: isDone,
    changes: [holdersAction, usersAction],
    done: ({ message }) => sayAnswer(message),
    words: answerOr('list'),
  });

  const askToDelete = async () => {
    const name = plainText(category.title ?? '');
    if (await confirm({ title: `Delete ${name}?`, yes: 'Delete', no: 'Cancel' })) void deleting.run();
  };
  const askToRemove = async (holder: AccessHolder) => {
    const message = `${holder.staffName} can no longer post in this category for ${holder.streamName}.`;
    if (await confirm({ title: 'Remove access?', message, yes: 'Remove', no: 'Cancel' }))
      void removing.run(holder);
  };

  return (
    <Screen
      refreshing={load.refreshing}
      onRefresh={() => void Promise.all([load.refresh(), holders.refresh()])}
      footer={<Button full icon="user-plus" label="Grant Access" onPress={() => setGranting(true)} />}
    >
      <Card>
        <View style={styles.row}>
          <Text kind="title" role="heading" style={styles.title}>
            {plainText(category.title ?? '')}
          </Text>
          <Menu
            label="Change the category"
            items={[
              { label: 'Edit', icon: 'pen', onPress: () => setEditing(true) },
              {
                label: status === 'Active' ? 'Make Inactive' : 'Make Active',
                icon: status === 'Active' ? 'eye-slash' : 'eye',
                onPress: () => {
                  const next = status === 'Active' ? 'Inactive' : 'Active';
                  void switching.run({ ...changeOf(category), status: next });
                },
              },
              { label: 'Delete', icon: 'trash', danger: true, onPress: () => void askToDelete() },
            ]}
          />
        </View>
        <Status {...statusMark(status)} />
        {!!category.description && <Text>{plainText(category.description)}</Text>}
      </Card>
      <Section title="Who may post here">
        <Loaded load={holders} count={2} height={64}>
          {(list) =>
            list.length === 0 ? (
              <EmptyState icon="users" text="Nobody may post in this category yet." />
            ) : (
              list.map((holder) => (
                <Card key={holder.id} style={styles.holder}>
                  <View style={styles.name}>
                    <Text kind="strong">{holder.staffName}</Text>
                    <Text tone="quiet">{holder.streamName}</Text>
                  </View>
                  {holder.staffId && holder.streamId && (
                    <Button kind="plain" label="Remove" onPress={() => void askToRemove(holder)} />
                  )}
                </Card>
              ))
            )
          }
        </Loaded>
      </Section>
      <EditCategory open={editing} category={category} onClose={() => setEditing(false)} />
      <ProgressDialog
        open={[switching, deleting, removing].some(({ running }) => running)}
        text="Please wait..."
      />
      <AssignAccess categoryId={uniqueId} open={granting} onClose={() => setGranting(false)} />
    </Screen>
  );
}

const changeOf = ({ title = '', description = '', status = 'Inactive' }: NoticeCategory): CategoryChange => ({
  title,
  description,
  status,
});

/** Saves a change that `onTop` lays over what the category says by now. */
function useUpdate(
  category: NoticeCategory,
  onTop: (now: CategoryChange, change: CategoryChange) => CategoryChange,
) {
  const account = useAccount();
  const { uniqueId } = category;
  return useAction({
    latest: async (change: CategoryChange) =>
      onTop(changeOf({ ...category, ...(await readNow(getCategory(account, uniqueId))) }), change),
    ask: (change) => updateCategory(account, uniqueId, change),
    mayRepeat: true,
    accept: isDone,
    changes: [categoryAction, ...categoryChanges],
    done: ({ message }) => sayAnswer(message),
    words: answerOr('list'),
  });
}

interface EditProps {
  open: boolean;
  category: NoticeCategory;
  onClose: () => void;
}

/** What was typed stays while the page is closed. */
function EditCategory({ open, category, onClose }: EditProps) {
  const form = useForm({
    start: changeOf(category),
    check: ({ title }) => ({ title: title ? undefined : 'Please Enter Category Name' }),
  });
  const updating = useUpdate(category, form.onTop);
  const save = () =>
    form.submit(async (change) => {
      if (!(await updating.run(change))) return;
      form.saved();
      onClose();
    });
  return (
    <FullPage open={open} title="Edit Category" onClose={onClose}>
      <Screen footer={<Button full label="Save" loading={updating.running} onPress={save} />}>
        <TextField label="Category Name" required maxLength={100} {...form.field('title')} />
        <TextField label="Category Description" multiline maxLength={200} {...form.field('description')} />
        <CategoryStatus {...form.field('status')} />
      </Screen>
    </FullPage>
  );
}

const styles = StyleSheet.create({
  // The menu is 20 points higher than a line of the title: half of that reaches into the card's padding above and below.
  row: { flexDirection: 'row', marginVertical: -10, marginRight: -space.medium },
  title: { flex: 1, minWidth: 0, paddingVertical: 10 },
  name: { flex: 1, minWidth: 0 },
  holder: { flexDirection: 'row', alignItems: 'center', paddingRight: space.tiny },
});
