import { provider } from './state/provider';

/** Whether this page is the room panel that the phone draws over the game. Its start says so. */
export const panelModeProvider = provider('panelMode', () => false, { keepAlive: true });
