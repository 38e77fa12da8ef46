import type { ReactNode } from 'react';
import type { Container } from '../../core/state/container';
import { RoomPanelEvents } from '../../features/rooms/panel/panel-events';
import { CurrentLocalizationsScope } from '../../l10n/localizations';
import { channelsProvider } from '../../platform/channels';
import { RootNavigation } from '../../ui/navigation/RootNavigation';
import { PhoneSettingsStyles } from '../PhoneSettingsStyles';
import { watchKeyboardFocus } from './keyboard-focus';
import { sendKeyboardFocus, waitPanelReady, type PanelConfig } from './panel-channel';
import { RoomPanelApp } from './RoomPanelApp';

/** Answers the phone and reports the focus from the first moment on. What it gives is for when the panel can be shown. */
export function preparePanel(
  container: Container,
  { roomId, code }: PanelConfig,
): () => Promise<ReactNode> {
  const channels = container.read(channelsProvider);
  const events = new RoomPanelEvents(channels);
  watchKeyboardFocus((isFocused) => void sendKeyboardFocus(channels, isFocused));
  return async () => {
    const newestCode = await waitPanelReady(channels);
    return (
      <CurrentLocalizationsScope>
        <PhoneSettingsStyles />
        <RootNavigation>
          <RoomPanelApp roomId={roomId} code={newestCode || code} events={events} />
        </RootNavigation>
      </CurrentLocalizationsScope>
    );
  };
}
