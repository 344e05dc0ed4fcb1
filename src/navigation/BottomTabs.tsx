import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useNavigationState, useRoute } from '@react-navigation/native';
import { Platform, StyleSheet, useWindowDimensions } from 'react-native';
import { colors, ErrorState, Icon, Screen, Skeleton, Text, useInsets } from '@/components';
import { Header } from './Header';
import { bellOr } from './headerEnd';
import { LazyScreen } from './LazyScreen';
import type { Tab } from './routes';
import { ScreenBoundary } from './ScreenBoundary';

const Tabs = createBottomTabNavigator();
const barHeight = 70;

interface Props {
  /** None while it isn't known yet which there are. */
  tabs?: readonly Tab[];
  /** Looks again which there are, after that has failed. */
  retry?: () => void;
  /** The header's title on every tab that has none of its own. */
  title?: string;
  /** The tab to open first; the first of the list unless said otherwise. */
  first?: string;
}

/** A screen with tabs at the bottom. */
export function BottomTabs({ tabs, retry, title: commonTitle, first }: Props) {
  const { bottom } = useInsets();
  const { width } = useWindowDimensions();
  const { key } = useRoute();
  const isLowest = useNavigationState(({ routes }) => routes[0]?.key === key);
  if (!tabs)
    return (
      <>
        <Header title={commonTitle ?? ''} canGoBack={!isLowest} />
        <Screen>{retry ? <ErrorState onRetry={retry} /> : <Skeleton count={3} />}</Screen>
      </>
    );
  return (
    <Tabs.Navigator
      initialRouteName={first}
      backBehavior="initialRoute"
      screenOptions={{
        tabBarActiveTintColor: colors.blue,
        tabBarInactiveTintColor: colors.quiet,
        tabBarLabelPosition: 'below-icon',
        tabBarHideOnKeyboard: true,
        tabBarLabel: ({ color, children }) => (
          // As on the phones' own bars, the names don't grow, nor in a browser that enlarges: they would be cut.
          <Text
            allowFontScaling={false}
            numberOfLines={2}
            center
            style={[styles.label, { color, fontSize: Math.min(12, width / tabs.length / 5.7) }]}
          >
            {children}
          </Text>
        ),
        tabBarStyle: [
          styles.bar,
          { height: barHeight + bottom, paddingBottom: bottom },
          tabs.length === 1 && { display: 'none' },
        ],
        sceneStyle: { backgroundColor: colors.ground },
      }}
    >
      {tabs.map(({ name, load, label, icon, title = commonTitle ?? label, ...end }, at) => (
        <Tabs.Screen
          key={name}
          name={name}
          options={{
            title: label,
            // An iPhone reads only what is said here; the others count the tabs by themselves.
            tabBarAccessibilityLabel: Platform.select({ ios: `${label}, tab, ${at + 1} of ${tabs.length}` }),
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
  bar: { paddingTop: 3, borderTopColor: colors.line, backgroundColor: colors.card },
  // The room below keeps the tails of letters, which browsers cut off with the line.
  // On a narrow phone a long name needs the whole width of its tab.
  label: {
    lineHeight: 14,
    paddingBottom: 2,
    marginHorizontal: -5,
    maxWidth: '130%',
    fontWeight: '600',
  },
});
