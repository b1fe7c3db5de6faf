import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

import type { Connection, Connectivity } from './connectivity_types';

// Without this, NetInfo sends requests to a foreign host to test the connection.
NetInfo.configure({ reachabilityShouldRun: () => false });

const toConnection = ({ type, isConnected }: NetInfoState): Connection => {
  // Android's first result is "unknown", before the system has reported the connection. Treat the phone as online.
  if (type === 'unknown') return 'other';
  if (isConnected === false || type === 'none') return 'none';
  if (type === 'cellular') return 'mobile';
  return type === 'wifi' ? 'wifi' : 'other';
};

export const connectivity: Connectivity = {
  current: async () => toConnection(await NetInfo.fetch()),
  listen: listener => NetInfo.addEventListener(state => listener(toConnection(state))),
};
