import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import {
  Button,
  Card,
  colors,
  ErrorState,
  Figure,
  Icon,
  type IconName,
  Screen,
  Section,
  space,
  Text,
} from '@/components';
import { goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { getStockFigures } from './requests';

const areas: { name: 'resources' | 'eResources' | 'issued'; label: string; icon: IconName; tab: string }[] = [
  { name: 'resources', label: 'Resources', icon: 'book', tab: 'SearchBookTabNavigator' },
  { name: 'eResources', label: 'e-Resources', icon: 'tablet-alt', tab: 'EResourceTabNavigator' },
  { name: 'issued', label: 'Issued Resources', icon: 'hand-holding', tab: 'IssuedBookTabNavigator' },
];

/** How much the library holds, with the way to each part of it. */
export default function StaffDashboard() {
  const account = useAccount();
  const figures = useLoad(getStockFigures(account));
  return (
    <Screen refreshing={figures.refreshing} onRefresh={figures.refresh}>
      <View>
        <Text kind="title">{`Hi ${account.firstName},`}</Text>
        <Text tone="quiet">Integrated Library Management System (ILMS)</Text>
      </View>
      {areas.map(({ name, label, icon, tab }) => (
        <Card key={name} onPress={() => void goToTab(tab)} style={styles.area}>
          <Icon name={icon} size={22} color={colors.blue} />
          <Text kind="heading" style={{ flex: 1 }}>
            {label}
          </Text>
          <Figure value={figures.value?.[name]} failed={figures.failed} />
        </Card>
      ))}
      {figures.failed && !figures.value && <ErrorState onRetry={figures.refresh} />}
      <Section title="Stock Verification">
        <Card>
          <Text>Verify all your library resources stock</Text>
          <Button full label="Start Verification" onPress={() => void goToTab('FacultyStockVerification')} />
        </Card>
      </Section>
    </Screen>
  );
}

const styles = StyleSheet.create({ area: { flexDirection: 'row', alignItems: 'center', gap: space.page } });
