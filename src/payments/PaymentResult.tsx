import { useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { getCurrentServerTime } from '@/api';
import { toRupees } from '@/basics';
import { Amount, Button, Countdown } from '@/components';
import { go, goBack, useStaysInView } from '@/navigation';
import type { Attempt } from './attempts';
import { waitAtMost } from './follow';
import { checkAgain } from './pay';
import { type Progress, useProgress } from './progress';
import { ResultView } from './ResultView';

/** Where the gateway has no answer of its own to show, the result goes by itself, after so long. */
const readingTimes: Record<string, number> = {
  EazepayTimer: 8000,
  TransactionTimer: 3000,
  CertificateTransactionTimer: 3000,
  EventTransactionTimer: 3000,
  FacultyEventTransactionTimer: 3000,
};
/** After so long the payer is told why there is no answer yet. */
const shortWait = 10_000;

function Confirming() {
  const [end] = useState(() => new Date(getCurrentServerTime().getTime() + waitAtMost));
  return (
    <ResultView
      state="waiting"
      figure={<Countdown to={end} />}
      title="Waiting to Confirm Payment"
      lines={['Please wait while we confirm your payment transaction. You may go back: it is followed up.']}
      footer={<Button full kind="plain" label="Go Back" onPress={goBack} />}
    />
  );
}

function Reporting({ attempt }: { attempt?: Attempt }) {
  const [long, setLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), shortWait);
    return () => clearTimeout(timer);
  }, []);
  if (attempt?.said !== 'success' || !long)
    return <ResultView state="waiting" lines={['Please wait while your transaction is being processed']} />;
  return (
    <ResultView
      state="unconfirmed"
      title="Payment received, confirmation pending"
      lines={[
        'The payment gateway has taken your payment. Your institute is told as soon as there is a connection.',
        'Please do not pay again.',
      ]}
      footer={<Button full label="Go Back" onPress={goBack} />}
    />
  );
}

function Ended({ payment, attempt, outcome }: Progress) {
  const { state = 'unconfirmed', message } = outcome ?? {};
  const figure = <Amount value={toRupees(payment.due)} />;
  const order = `Order Id : ${attempt?.orderId}`;
  const back = () => void go(payment.backTo);
  const [checking, setChecking] = useState(false);
  const check = async () => {
    setChecking(true);
    await checkAgain();
    setChecking(false);
  };
  if (state === 'paid' || state === 'failed') {
    const word = state === 'paid' ? 'Successful' : 'Failed';
    return (
      <ResultView
        state={state}
        figure={figure}
        title={`Transaction ${word}.`}
        lines={[order, ...new Set([attempt?.words, message])]}
        footer={<Button full label="Go Back" onPress={back} />}
      />
    );
  }
  return (
    <ResultView
      state="unconfirmed"
      figure={figure}
      title="Not confirmed yet"
      lines={[order, 'Your payment may still go through. Please check its status before you pay again.']}
      footer={
        <>
          <Button full label="Check Status" loading={checking} onPress={() => void check()} />
          <Button full kind="plain" label="Go Back" onPress={back} />
        </>
      }
    />
  );
}

/** What became of the payment under way. */
export default function PaymentResult() {
  const progress = useProgress();
  const { name } = useRoute();
  const known = progress?.stage === 'ended' && progress.outcome?.state !== 'unconfirmed';
  useStaysInView();
  const [leave] = useState(() => progress?.leaveResult);
  useEffect(() => leave, [leave]);
  const backTo = known ? progress.payment.backTo : undefined;
  useEffect(() => {
    const readingTime = readingTimes[name];
    if (!backTo || !readingTime) return;
    const timer = setTimeout(() => void go(backTo), readingTime);
    return () => clearTimeout(timer);
  }, [backTo, name]);

  if (progress?.stage === 'ended') return <Ended {...progress} />;
  if (progress?.stage === 'confirming') return <Confirming />;
  return <Reporting attempt={progress?.attempt} />;
}
