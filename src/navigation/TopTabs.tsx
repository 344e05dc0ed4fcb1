import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { colors, Swipe, TabBar } from '@/components';
import { LazyScreen } from './LazyScreen';
import type { Tab } from './routes';

const Tabs = createBottomTabNavigator();

/** Tabs below the header of a screen, each a route of its own. "Back" leaves them all. */
export const TopTabs = ({
  tabs,
  first,
  swipes,
}: {
  tabs: readonly Pick<Tab, 'name' | 'label' | 'load'>[];
  /** The tab to open first; the first of the list unless said otherwise. */
  first?: string;
  /** A sideways stroke leads to the next tab too. */
  swipes?: boolean;
}) => (
  <Tabs.Navigator
    initialRouteName={first}
    layout={({ children, state, navigation }) => (
      <Swipe
        off={!swipes}
        names={state.routeNames}
        value={state.routeNames[state.index]}
        onChange={(name) => navigation.navigate(name)}
      >
        {children}
      </Swipe>
    )}
    backBehavior="none"
    screenOptions={{
      headerShown: false,
      tabBarPosition: 'top',
      sceneStyle: { backgroundColor: colors.ground },
    }}
    tabBar={({ state, navigation }) => (
      <TabBar
        tabs={[...tabs]}
        value={state.routeNames[state.index]}
        onChange={(name) => navigation.navigate(name)}
      />
    )}
  >
    {tabs.map(({ name, label, load }) => (
      <Tabs.Screen key={name} name={name} options={{ title: label }}>
        {() => <LazyScreen load={load} />}
      </Tabs.Screen>
    ))}
  </Tabs.Navigator>
);
