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
    };
  }
  const kind = type === 'wifi' || type === 'unknown' ? type : 'other';
  return { connected: isConnected, kind };
}

export const network: Network = {
  now: async () => toState(await NetInfo.fetch()),
  watch: (listener) => NetInfo.addEventListener((state) => listener(toState(state))),
};
