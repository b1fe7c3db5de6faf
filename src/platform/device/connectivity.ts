import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

import type { Connection, Connectivity } from './connectivity_types';

// Without this the package asks a foreign host whether the internet is there.
NetInfo.configure({ reachabilityShouldRun: () => false });

const toConnection = ({ type, isConnected }: NetInfoState): Connection => {
  // Android's first answer, before the system has told it anything.
  if (type === 'unknown') return 'other';
  if (isConnected === false || type === 'none') return 'none';
  if (type === 'cellular') return 'mobile';
  return type === 'wifi' ? 'wifi' : 'other';
};

export const connectivity: Connectivity = {
  current: async () => toConnection(await NetInfo.fetch()),
  listen: listener => NetInfo.addEventListener(state => listener(toConnection(state))),
};
