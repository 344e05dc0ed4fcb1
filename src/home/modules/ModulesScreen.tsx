import { useLoad } from '@/api';
import { ErrorState, Grid, Screen, Section, Skeleton, Text } from '@/components';
import { type Account, useSignedIn } from '@/storage';
import { useAccountLock } from '../accountLock';
import { ModuleCard } from './ModuleCard';
import { filterModulesByCategory } from './modules';
import { getModuleDetails } from './requests';

const cardHeight = 190;

/** The "Modules" tab of all account kinds. */
export default function ModulesScreen() {
  const account = useSignedIn();
  return account ? <ModuleList account={account} /> : null;
}

function ModuleList({ account }: { account: Account }) {
  const checkUserAccess = useAccountLock();
  const { value, failed, ...listed } = useLoad(getModuleDetails(account));
  const groups = filterModulesByCategory(account.kind, value ?? []);
  const nothingKnown = failed && !value;
  const refresh = () => void Promise.all([listed.refresh(), checkUserAccess()]);

  return (
    <Screen refreshing={listed.refreshing} onRefresh={refresh}>
      {nothingKnown && <ErrorState text={groups[0]?.emptyText} onRetry={refresh} />}
      {!nothingKnown &&
        groups.map(({ heading, emptyText, modules }) => (
          <Section key={heading} title={heading}>
            {value && modules.length === 0 && <Text tone="quiet">{emptyText}</Text>}
            <Grid>
              {value
                ? modules.map((module, at) => <ModuleCard key={at} {...module} />)
                : [1, 2, 3, 4].map((at) => <Skeleton key={at} height={cardHeight} />)}
            </Grid>
          </Section>
        ))}
    </Screen>
  );
}
