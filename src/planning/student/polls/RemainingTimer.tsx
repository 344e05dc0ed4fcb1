import { Countdown } from '@/components';

interface Props {
  pollValidTill: Date;
  /** Told whether the poll is over. */
  callBack: (over: boolean) => void;
}

/** Counts down to the moment when a poll closes. */
export const RemainingTimer = ({ pollValidTill, callBack }: Props) => (
  <Countdown
    to={pollValidTill}
    hours
    tone="green"
    label="Validity - "
    endText="Validity Expired"
    onOver={callBack}
  />
);
