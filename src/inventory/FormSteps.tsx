import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, EmptyState, PageTitle, Screen, space, Text } from '@/components';

interface Props {
  /** Counted from 0. */
  at: number;
  titles: readonly string[];
  /** Leads on, or sends everything from the last step. */
  onNext: () => void;
  onBack: () => void;
  /** On the last button. */
  action: string;
  busy?: boolean;
  disabled?: boolean;
  /** The step scrolls by itself, and draws its `head`. */
  ownScroll?: boolean;
  children: ReactNode;
}

export const StepHead = ({ at, titles }: Pick<Props, 'at' | 'titles'>) => (
  <View>
    <Text kind="note" tone="quiet">{`Step ${at + 1} of ${titles.length}`}</Text>
    <PageTitle text={titles[at]} />
  </View>
);

/** A long form in steps; what is filled in stays while one goes back and forth. */
export const FormSteps = ({ at, titles, ownScroll, children, ...props }: Props) => (
  <Screen
    ownScroll={ownScroll}
    footer={
      <View style={styles.buttons}>
        {at > 0 && (
          <View>
            <Button full kind="tint" label="Previous" disabled={props.busy} onPress={props.onBack} />
          </View>
        )}
        <View style={{ flex: 1 }}>
          <Button
            full
            label={at < titles.length - 1 ? 'Next' : props.action}
            loading={props.busy}
            disabled={props.disabled}
            onPress={props.onNext}
          />
        </View>
      </View>
    }
  >
    {!ownScroll && <StepHead at={at} titles={titles} />}
    {children}
  </Screen>
);

/** In the place of a form for what has been decided or withdrawn meanwhile. */
export const TooLate = () => (
  <Screen>
    <EmptyState icon="lock" text="This can no longer be changed." />
  </Screen>
);

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', gap: space.small } });
