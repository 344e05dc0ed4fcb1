import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { colors, TabBar } from '@/components';
import { LazyScreen } from './LazyScreen';
import type { Tab } from './routes';

const Tabs = createBottomTabNavigator();

/** Tabs below the header of a screen, each a route of its own. "Back" leaves them all. */
export const TopTabs = ({
  tabs,
  first,
}: {
  tabs: readonly Pick<Tab, 'name' | 'label' | 'load'>[];
  /** The tab to open first; the first of the list unless said otherwise. */
  first?: string;
}) => (
  <Tabs.Navigator
    initialRouteName={first}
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
