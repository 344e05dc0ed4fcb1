import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import type { Network, NetworkState } from './network';

// The phone knows its connection; asking a server on top would cost data.
NetInfo.configure({ reachabilityShouldRun: () => false });

function toState({ type, isConnected, details }: NetInfoState): NetworkState {
  if (type === 'cellular') {
    return {
      connected: isConnected,
      kind: 'cellular',
      cellularGeneration: details?.cellularGeneration ?? undefined,
      // A phone doesn't tell its speed, but the second generation never comes to half a megabit.
      slow: details?.cellularGeneration === '2g',
    };
  }
  const kind = type === 'wifi' || type === 'unknown' ? type : 'other';
  return { connected: isConnected, kind };
}

/** Until the phone has looked for its connection it tells that there is none. */
const hasLooked = ({ type }: NetInfoState) => type !== 'unknown';
const patience = 1000;

const firstLook = new Promise<void>((resolve) => {
  setTimeout(resolve, patience);
  NetInfo.addEventListener((state) => hasLooked(state) && resolve());
});

export const network: Network = {
  async now() {
    await firstLook;
    return toState(await NetInfo.fetch());
  },
  watch: (listener) => NetInfo.addEventListener((state) => hasLooked(state) && listener(toState(state))),
};
