import { useLoad } from '@/api';
import { Card, EmptyState, Html, Loaded, Screen } from '@/components';
import { useAccount } from '@/storage';
import { getRules } from './requests';

/** The institute's general rules of the library, as it wrote them. */
export default function LibraryRules() {
  const rules = useLoad(getRules(useAccount(), true));
  return (
    <Screen refreshing={rules.refreshing} onRefresh={rules.refresh}>
      <Loaded load={rules}>
        {(html) =>
          html ? (
            <Card>
              <Html html={html} />
            </Card>
          ) : (
            <EmptyState icon="info-circle" text="No library rules are available." />
          )
        }
      </Loaded>
    </Screen>
  );
}
