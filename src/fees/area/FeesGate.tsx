/*
 * Loads the institute's fee configuration and hands it to its children once it is there. They are
 * a function, so nothing inside them is drawn, or starts loading, before the configuration is
 * known and allows it.
 */
import type { ReactNode } from 'react';
import { useLoad } from '@/api';
import { EmptyState, Loaded, Screen } from '@/components';
import { useAccount } from '@/storage';
import { type FeesConfiguration, getFeesConfiguration } from '../requests';

/** Draws fees only where the institute shows them. */
export function FeesGate({ children }: { children: (configuration: FeesConfiguration) => ReactNode }) {
  const configuration = useLoad(getFeesConfiguration(useAccount()));
  return (
    <Loaded page load={configuration}>
      {(value) =>
        value.shown ? (
          children(value)
        ) : (
          <Screen>
            <EmptyState
              icon="lock"
              text="You do not have access to view the data or fee structures may not be configured yet. Please contact your institute administrator for any query."
            />
          </Screen>
        )
      }
    </Loaded>
  );
}
