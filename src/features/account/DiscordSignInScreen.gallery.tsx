/*
 * Shows the Discord sign-in screen in the gallery twice: untouched, and with the failure of an
 * expired callback, which adds the message above the buttons.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { AccountStage } from '../../../dev/gallery/AccountStage';
import { DiscordSignInScreen } from './DiscordSignInScreen';

export default {
  area: 'Account',
  name: 'Discord',
  render: () => (
    <>
      <AccountStage name="Fresh">
        <DiscordSignInScreen />
      </AccountStage>
      <AccountStage name="Refused" failure="oauthCallbackExpired">
        <DiscordSignInScreen />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
