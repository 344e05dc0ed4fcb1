import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card, colors, Dialog, Grid, Icon, Row, Section, space, Text } from '@/components';
import { CreditRule } from '../CreditRule';
import { type CreditCard, creditCards } from './creditCards';

/** What each module can earn. */
export function Boost() {
  const [open, setOpen] = useState(false);
  const [card, setCard] = useState<CreditCard>();
  return (
    <View style={styles.all}>
      <Section title="Want to boost your green credit score?">
        <Text tone="quiet">
          Each module contains a specific number of points to boost your credit score. Here are the top ones
        </Text>
        <Grid>
          {creditCards.map((one) => (
            <Card
              key={one.name}
              style={{ flex: 1 }}
              onPress={() => {
                setCard(one);
                setOpen(true);
              }}
            >
              <Icon name={one.icon} size={24} color={colors.blue} />
              <Text kind="note" tone="quiet">
                Earn
              </Text>
              <View style={styles.points}>
                <Text kind="amount">{one.points}</Text>
                <Icon name="trophy" size={16} color={colors.amber} />
              </View>
              <Text kind="strong">{one.name}</Text>
            </Card>
          ))}
        </Grid>
      </Section>
      <View>
        <Text kind="heading" center>
          Why chase the leaderboard's top score?
        </Text>
        <Text tone="quiet" center>
          Become the champion and earn your prestigious certificate!
        </Text>
      </View>
      <Dialog
        open={open}
        title={`${card?.name} Score Distribution`}
        closeOnPressMask
        onClose={() => setOpen(false)}
      >
        <Row label="Total Credit Score" value={card?.points} />
        <Text tone="quiet">Distribution as below -</Text>
        {card?.rules.map((rule) => (
          <CreditRule key={rule.text} {...rule} />
        ))}
        {card?.performance && <Text kind="heading">Performance For Assigned Module</Text>}
        {card?.performance?.map((rule) => (
          <CreditRule key={rule.text} {...rule} />
        ))}
      </Dialog>
    </View>
  );
}

const styles = StyleSheet.create({
  all: { gap: space.large, paddingTop: space.medium },
  points: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
