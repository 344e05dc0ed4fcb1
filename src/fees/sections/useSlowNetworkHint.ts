import { useEffect } from 'react';
import { show, snackbar } from '@/basics';
import { network } from '@/platform/network';

async function tellIfSlow() {
  const { connected, slow } = await network.now();
  if (connected && slow) show(snackbar('Your network speed is slow. Please be patient.', 'long'));
}

/** Whoever opens what is to be paid is told once that it may take a while. */
export const useSlowNetworkHint = () => useEffect(() => void tellIfSlow(), []);
