import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useNavigationState, useRoute } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { colors, Icon, useInsets } from '@/components';
import { Header } from './Header';
import { bellOr } from './headerEnd';
import { LazyScreen } from './LazyScreen';
import type { Tab } from './routes';
import { ScreenBoundary } from './ScreenBoundary';

const Tabs = createBottomTabNavigator();
const barHeight = 64;

interface Props {
  tabs: readonly Tab[];
  /** The header's title on every tab that has none of its own. */
  title?: string;
  /** The tab to open first; the first of the list unless said otherwise. */
  first?: string;
}

/** A screen with tabs at the bottom. */
export function BottomTabs({ tabs, title: commonTitle, first }: Props) {
  const { bottom } = useInsets();
  const { key } = useRoute();
  const isLowest = useNavigationState(({ routes }) => routes[0]?.key === key);
  return (
    <Tabs.Navigator
      initialRouteName={first}
      backBehavior="initialRoute"
      screenOptions={{
        tabBarActiveTintColor: colors.blue,
        tabBarInactiveTintColor: colors.quiet,
        tabBarLabelPosition: 'below-icon',
        tabBarHideOnKeyboard: true,
        // As on the phones' own bars: larger, the names would be cut.
        tabBarAllowFontScaling: false,
        tabBarLabelStyle: styles.label,
        tabBarStyle: [styles.bar, { height: barHeight + bottom, paddingBottom: bottom }],
        sceneStyle: { backgroundColor: colors.ground },
      }}
    >
      {tabs.map(({ name, load, label, icon, title = commonTitle ?? label, ...end }) => (
        <Tabs.Screen
          key={name}
          name={name}
          options={{
            title: label,
            tabBarIcon: ({ color }) => <Icon name={icon} size={20} color={color} />,
            header: () => (
              <Header title={title} ofLearner={end.ofLearner} canGoBack={!isLowest} right={bellOr(end)} />
            ),
          }}
        >
          {() => (
            <ScreenBoundary>
              <LazyScreen load={load} />
            </ScreenBoundary>
          )}
        </Tabs.Screen>
      ))}
    </Tabs.Navigator>
  );
}

const styles = StyleSheet.create({
  bar: { paddingTop: 6, borderTopColor: colors.line, backgroundColor: colors.card },
  label: { fontFamily: 'System', fontSize: 12, lineHeight: 18, fontWeight: '600' },
});
