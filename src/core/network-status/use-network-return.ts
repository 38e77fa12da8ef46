import { useEffect, useEffectEvent } from 'react';
import { useContainer } from '../state/react';
import { networkStatusProvider } from './network-status';

/** Calls back when the phone is online again, while there is something to catch up on. */
export function useNetworkReturn(isMissingSomething: boolean, onReturn: () => void): void {
  const container = useContainer();
  const catchUp = useEffectEvent(onReturn);
  useEffect(() => {
    if (!isMissingSomething) return;
    return container.listen(networkStatusProvider, (status, previous) => {
      if (status === 'online' && previous === 'offline') catchUp();
    });
  }, [container, isMissingSomething]);
}
