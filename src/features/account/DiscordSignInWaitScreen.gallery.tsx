/*
 * Shows the waiting screen in the gallery as it stands while the browser is open and no failure
 * has arrived.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { AccountStage } from '../../../dev/gallery/AccountStage';
import { DiscordSignInWaitScreen } from './DiscordSignInWaitScreen';

export default {
  area: 'Account',
  name: 'Discord, waiting',
  render: () => (
    <>
      <AccountStage name="In the browser">
        <DiscordSignInWaitScreen />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
