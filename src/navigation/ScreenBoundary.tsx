import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { queryClient } from '@/api';
import { Button, ErrorBoundary, ErrorState, space, useInsets } from '@/components';
import { canGoBack, go, goBack } from './go';

interface Props {
  children: ReactNode;
  /** The screen draws its own head, so nothing above it leads back. */
  ownHead?: boolean;
}

/** A screen that can't be drawn gives way to a page with a way out; everything around it goes on. */
export const ScreenBoundary = ({ children, ownHead }: Props) => (
  <ErrorBoundary fallback={(retry) => <BrokenScreen ownHead={ownHead} onRetry={retry} />}>
    {children}
  </ErrorBoundary>
);

function BrokenScreen({ ownHead, onRetry }: { ownHead?: boolean; onRetry: () => void }) {
  const { top } = useInsets();
  const retry = () => {
    // The answer that it couldn't draw would come back with it.
    void queryClient.resetQueries();
    onRetry();
  };
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <ErrorState text="This page can't be shown. Please try again." onRetry={retry} />
      {!canGoBack() && <Button kind="plain" label="Sign Out" onPress={() => void go('SignOut')} />}
      {canGoBack() && ownHead && <Button kind="plain" label="Back" onPress={goBack} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.small },
});
