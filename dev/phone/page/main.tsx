import './page.css';
import { createRoot } from 'react-dom/client';
import { connectWindow } from '../android';
import { SimulatedPhone } from '../simulated-phone';
import { Backend } from './backend';
import { DevelopmentPage } from './DevelopmentPage';
import { keepToBackend, KeptPreferences, openKeptFiles } from './kept-storage';
import { keepState } from './kept-state';
import { PhoneContext } from './phone-context';

declare global {
  interface Window {
    /** For the console and for whoever steers this page. */
    quorvelPhone?: SimulatedPhone;
    /** Called by a frame before the program in it starts. */
    connectToPhone?(frame: Window): void;
  }
}

const backend = await Backend.find();
await keepToBackend(backend);
const phone = new SimulatedPhone({
  preferences: new KeptPreferences(),
  files: await openKeptFiles(),
  outsideUrl: `${backend.url}/outside`,
});
keepState(phone);

window.quorvelPhone = phone;
window.connectToPhone = (frame) => {
  const panel = frame.name === 'panel' ? phone.state.panel : undefined;
  const disconnect = connectWindow(phone, frame, panel);
  frame.addEventListener('pagehide', disconnect);
};

// Not in StrictMode, which would open the link of a mail twice, and it works only once.
createRoot(document.getElementById('root')!).render(
  <PhoneContext value={{ phone, backend }}>
    <DevelopmentPage />
  </PhoneContext>,
);
