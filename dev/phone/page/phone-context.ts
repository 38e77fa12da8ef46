import { createContext, use, useCallback, useSyncExternalStore } from 'react';
import type { PhoneState } from '../phone-state';
import type { SimulatedPhone } from '../simulated-phone';
import type { Backend } from './backend';

export const PhoneContext = createContext<{
  readonly phone: SimulatedPhone;
  readonly backend: Backend;
}>(undefined as never);

export function usePhone(): SimulatedPhone {
  return use(PhoneContext).phone;
}

export function useBackend(): Backend {
  return use(PhoneContext).backend;
}

export function usePhoneState(): PhoneState {
  return usePhoneValue((phone) => phone.state);
}

/** Something of the phone that is replaced whole when it changes. */
export function usePhoneValue<Value>(read: (phone: SimulatedPhone) => Value): Value {
  const phone = usePhone();
  const subscribe = useCallback(
    (onChange: () => void) => {
      // Once a frame, since the app calls in swarms and shares this thread.
      let frame = 0;
      const stop = phone.changes.listen(() => {
        frame ||= requestAnimationFrame(() => {
          frame = 0;
          onChange();
        });
      });
      return () => {
        cancelAnimationFrame(frame);
        stop();
      };
    },
    [phone],
  );
  return useSyncExternalStore(subscribe, () => read(phone));
}
