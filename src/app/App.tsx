import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { QueryClientProvider } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { StatusBar } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { saveRoute } from '@/account';
import { queryClient } from '@/api';
import { endNoticesExceptOn, knowsPortal } from '@/basics';
import { colors, ErrorBoundary, Notices, Questions, TapShield, viewChanged } from '@/components';
import { goBack, navigationRef, onNavigationReady } from '@/navigation';
import { listenForBack } from '@/platform/backButton';
import { crashReports } from '@/platform/crashReports';
import { desk } from '@/platform/desk';
import { page } from '@/platform/page';
import { store } from '@/storage';
import { ConnectivityProvider } from './connectivity';
import { followLinks, readStartLink } from './eventLinks';
import { setupFirebase } from './push/pushSetUp';
import { Routes } from './Routes';
import { BrokenStart } from './startUp/BrokenStart';
import { Logo } from './startUp/Logo';
import { opened } from './startUp/opened';
import { WithoutPortal } from './startUp/WithoutPortal';

const theme = {
  ...DefaultTheme,
  colors: { ...DefaultTheme.colors, background: colors.ground, primary: colors.blue },
};

/** A browser measures its edges only after the first drawing. */
const noEdges = {
  frame: { x: 0, y: 0, width: 0, height: 0 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

function onScreen() {
  viewChanged();
  const { name, key } = navigationRef.getCurrentRoute() ?? {};
  if (!name || !key) return;
  desk.onPage(key);
  endNoticesExceptOn(key);
  crashReports.log(name);
  crashReports.attribute('current_screen', name);
  const { routes = [], index = 0 } = navigationRef.getRootState() ?? {};
  // A shell is known by its own name while its first tab is in view.
  saveRoute(name === 'Home' ? (routes[index]?.name ?? name) : name);
}

/** What the device knows is read once, before the first screen is drawn. */
function useStart() {
  const [ready, setReady] = useState(false);
  useEffect(() => {
    void opened()
      .then(() => Promise.allSettled([store.open(), readStartLink()]))
      .then(() => setReady(true));
    void setupFirebase();
    listenForBack(goBack);
    return followLinks();
  }, []);
  return ready;
}

/** The screens that were open when the page had to be loaded anew come back with it. */
const openedBefore = () =>
  page.reopen(() => (navigationRef.isReady() ? navigationRef.getRootState() : undefined));

function Application() {
  const [initialState] = useState(openedBefore);
  return (
    <QueryClientProvider client={queryClient}>
      <NavigationContainer
        ref={navigationRef}
        initialState={initialState}
        theme={theme}
        onReady={onNavigationReady}
        onStateChange={onScreen}
        documentTitle={{ formatter: () => 'orvastine' }}
      >
        <ConnectivityProvider>
          <Routes />
        </ConnectivityProvider>
      </NavigationContainer>
      <Questions />
    </QueryClientProvider>
  );
}

export function App() {
  const ready = useStart();
  if (!knowsPortal) return <WithoutPortal />;
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics ?? noEdges}>
      <StatusBar barStyle="dark-content" backgroundColor={colors.card} />
      {ready ? (
        <ErrorBoundary fallback={(retry) => <BrokenStart onRetry={retry} />}>
          <Application />
        </ErrorBoundary>
      ) : (
        <Logo />
      )}
      <Notices />
      <TapShield />
    </SafeAreaProvider>
  );
}
