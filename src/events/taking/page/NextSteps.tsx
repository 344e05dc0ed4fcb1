/*
 * Puts the user's next steps for an event as buttons into the bar that shows its price. The steps
 * follow from the kind of account and the standing, and their words come from the same table of
 * offers. The caller decides which buttons are loading and what a press does.
 */
import { Button } from '@/components';
import { type Id, useAccount } from '@/storage';
import type { Standing } from '../../records';
import { PriceBar } from '../PriceBar';
import { nextSteps, type Offer, offerWords } from './offers';

interface Props {
  standing: Standing;
  /** In rupees. */
  amount?: Id;
  /**
   * Asked for each offer by itself, so one button can be loading while the others are not.
   */
  waits: (offer: Offer) => boolean;
  onTake: (offer: Offer) => void;
}

export function NextSteps({ standing, amount, waits, onTake }: Props) {
  // The order matters: the last step is the filled button and those before it are tinted. A single
  // step is at 0, which equals 1 - 1, so it is filled. With no steps the bar still shows the
  // price.
  const steps = nextSteps(useAccount().kind, standing);
  return (
    <PriceBar free={standing.free} amount={amount}>
      {steps.map((offer, at) => (
        <Button
          key={offer}
          kind={at === steps.length - 1 ? 'filled' : 'tint'}
          label={offerWords[offer].label}
          arrow={offerWords[offer].arrow}
          loading={waits(offer)}
          onPress={() => onTake(offer)}
        />
      ))}
    </PriceBar>
  );
}
