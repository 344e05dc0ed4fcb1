import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAction, useLoad } from '@/api';
import { wordIn } from '@/basics';
import {
  Card,
  colors,
  Dialog,
  EmptyState,
  HeaderButton,
  Icon,
  List,
  PageTitle,
  ResultDialog,
  Screen,
  SearchField,
  space,
  Text,
} from '@/components';
import { type Id, useAccount } from '@/storage';
import { getModuleCredits, type ModuleCredit, recount, recounting } from './requests';

/** The user's credits by module, each of which can be counted anew. */
export default function ModuleCredits() {
  const account = useAccount();
  const isStaff = account.kind === 'faculty';
  const [search, setSearch] = useState('');
  const [asked, setAsked] = useState<ModuleCredit>();
  const [counted, setCounted] = useState<{ name?: string; total?: Id }>();
  const credits = useLoad(getModuleCredits(account));
  /** Another module may have been chosen meanwhile. */
  const close = (module: ModuleCredit) => setAsked((now) => (now === module ? undefined : now));
  const counting = useAction({
    ...recounting,
    rowOf: ({ moduleId }: ModuleCredit) => String(moduleId),
    ask: (module) => recount(account, module),
    done: ({ totalCreditsByModule }, module) => {
      close(module);
      setCounted({ name: module.module_name, total: totalCreditsByModule });
    },
    // Staff can try again at once.
    failed: (_, module) => !isStaff && close(module),
  });
  const running = asked !== undefined && counting.runs(String(asked.moduleId));

  const wanted = search.toLowerCase();
  const rows = (credits.value?.inOrder ?? []).filter(({ module_name }) =>
    wordIn(module_name).includes(wanted),
  );
  return (
    <Screen ownScroll>
      <List
        {...credits}
        rows={rows}
        keyOf={({ unique_id }) => String(unique_id)}
        header={
          <View style={{ gap: space.medium }}>
            <PageTitle text="Module Wise Distribution" />
            <Text tone="quiet">
              This is your module wise credits distribution. If you want to reevaluate your credit score
              please click on " <Icon name="sync" size={13} color={colors.quiet} label="Re-evaluate" /> " icon
              and your score will be updated.
            </Text>
            {isStaff && (
              <SearchField
                placeholder="Search by Module Name"
                pause={0}
                value={search}
                onChange={setSearch}
              />
            )}
          </View>
        }
        renderRow={(module) => <ModuleRow module={module} onCount={() => setAsked(module)} />}
        empty={
          <EmptyState
            icon="trophy"
            text={search ? 'No module of this name has credits.' : 'No credits yet.'}
          />
        }
      />
      <Dialog
        open={asked !== undefined}
        title="Are you sure you want to reevaluate credits ?"
        message="This will reevaluate your credits if any points calculation is mismatched."
        closeOnPressMask
        onClose={() => setAsked(undefined)}
        action={{
          label: 'YES',
          loading: running,
          onPress: () => asked && void counting.run(asked),
        }}
        cancel={{ label: 'NO', disabled: running, onPress: () => setAsked(undefined) }}
      />
      <ResultDialog
        open={counted !== undefined}
        text={
          counted?.total === undefined
            ? 'Re-evaluation Successful.'
            : `Your Credits for ${counted.name ?? ''} is ${counted.total} now !!`
        }
        onClose={() => setCounted(undefined)}
      />
    </Screen>
  );
}

function ModuleRow({ module, onCount }: { module: ModuleCredit; onCount: () => void }) {
  const { module_name = '', totalPoints = 0, font_awesome_icon, moduleId } = module;
  return (
    <Card style={styles.row}>
      <Icon name={font_awesome_icon || 'trophy'} size={22} color={colors.blue} />
      <View style={styles.words}>
        <Text kind="strong">{module_name}</Text>
        <Text tone="quiet">{totalPoints}</Text>
      </View>
      {moduleId !== undefined && (
        <HeaderButton icon="sync" label={`Re-evaluate ${module_name}`} onPress={onCount} />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    paddingVertical: space.small,
    // The arrows end where the words of other cards do.
    paddingRight: space.tiny,
  },
  words: { flex: 1, minWidth: 0 },
});
