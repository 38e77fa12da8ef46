import type { ReactNode } from 'react';
import type { Container } from '../../core/state/container';
import { CurrentLocalizationsScope } from '../../l10n/localizations';
import { channelsProvider } from '../../platform/channels';
import { RootNavigation } from '../../ui/navigation/RootNavigation';
import { PhoneSettingsStyles } from '../PhoneSettingsStyles';
import { watchKeyboardFocus } from './keyboard-focus';
import { sendKeyboardFocus, waitPanelReady, type PanelConfig } from './panel-channel';
import { RoomPanelApp } from './RoomPanelApp';

/** Begins to report the focus, as the phone asks for it from the first moment, and gives what shows the panel. */
export function preparePanel(container: Container): (config: PanelConfig) => Promise<ReactNode> {
  const channels = container.read(channelsProvider);
  watchKeyboardFocus((isFocused) => void sendKeyboardFocus(channels, isFocused));
  return async ({ roomId, code }) => {
    const newestCode = await waitPanelReady(channels);
    return (
      <CurrentLocalizationsScope>
        <PhoneSettingsStyles />
        <RootNavigation>
          <RoomPanelApp roomId={roomId} code={newestCode || code} />
        </RootNavigation>
      </CurrentLocalizationsScope>
    );
  };
}
