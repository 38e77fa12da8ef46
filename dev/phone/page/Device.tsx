import { useSyncExternalStore, type ReactNode } from 'react';
import { signalCellularAltIcon, wifiOffIcon } from '../../../src/ui/icons/icons';
import { Icon } from '../../../src/ui/icons/Icon';
import { usePhoneState } from './phone-context';

const WIDTH = 412;
/** The screen's height with the frame around it and some air. */
const FULL_HEIGHT = 915 + 2 * 10 + 2 * 20;

/** The phone's body, as large as the window allows. */
export function Device({ children }: { readonly children: ReactNode }) {
  const { systemBars, network, isHeldSideways, orientations } = usePhoneState();
  const scale = useSyncExternalStore(onResize, computeScale);
  const isWide = isHeldSideways && orientations.some((name) => name.startsWith('landscape'));
  const isOffline = network.every((kind) => kind === 'none');
  return (
    <div className="device" style={{ zoom: scale }}>
      <div className={isWide ? 'screen wide' : 'screen'}>
        {children}
        {systemBars === 'edgeToEdge' && (
          <>
            <div className="status-bar" aria-hidden="true">
              <Clock />
              <Icon icon={isOffline ? wifiOffIcon : signalCellularAltIcon} size={16} />
            </div>
            <div className="gesture-bar" aria-hidden="true" />
          </>
        )}
      </div>
    </div>
  );
}

function Clock() {
  const time = useSyncExternalStore(onMinute, () =>
    new Date().toLocaleTimeString('en-GB', { hour: '2-digit', minute: '2-digit' }),
  );
  return <span>{time}</span>;
}

/** To a width in whole pixels, or the app would have a fraction less than its own. */
function computeScale(): number {
  return Math.min(1, Math.floor((innerHeight / FULL_HEIGHT) * WIDTH) / WIDTH);
}

function onResize(onChange: () => void): () => void {
  addEventListener('resize', onChange);
  return () => removeEventListener('resize', onChange);
}

function onMinute(onChange: () => void): () => void {
  const timer = setInterval(onChange, 1000);
  return () => clearInterval(timer);
}
