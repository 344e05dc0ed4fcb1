import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { colors } from '@/components';
import { Header } from './Header';
import { bellOr } from './headerEnd';
import { LazyScreen } from './LazyScreen';
import type { Route } from './routes';
import { ScreenBoundary } from './ScreenBoundary';

const Stack = createNativeStackNavigator();

/** The one stack of named routes, made out of the features' lists. */
export function MainStack({ routes }: { routes: readonly Route[] }) {
  return (
    <Stack.Navigator
      initialRouteName="Root"
      screenOptions={{ contentStyle: { backgroundColor: colors.ground } }}
    >
      {routes.map(({ name, load, screen: Screen, title, canGoBack = true, ...end }) => (
        <Stack.Screen
          key={name}
          name={name}
          options={{
            title,
            gestureEnabled: canGoBack,
            headerShown: title !== undefined,
            header: ({ options, back }) => (
              <Header
                title={options.title ?? title ?? ''}
                ofLearner={end.ofLearner}
                canGoBack={canGoBack && back !== undefined}
                right={options.headerRight?.({ canGoBack }) ?? bellOr(end)}
              />
            ),
          }}
        >
          {() => (
            <ScreenBoundary ownHead={title === undefined}>
              {Screen ? <Screen /> : load && <LazyScreen load={load} ownHead={title === undefined} />}
            </ScreenBoundary>
          )}
        </Stack.Screen>
      ))}
    </Stack.Navigator>
  );
}
