/*
 * Shows the screen for choosing a name in the gallery, as it looks before anything has been typed
 * or sent.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { AccountStage } from '../../../dev/gallery/AccountStage';
import { ChooseUsernameScreen } from './ChooseUsernameScreen';

export default {
  area: 'Account',
  name: 'Choose a name',
  render: () => (
    <>
      <AccountStage name="Fresh">
        <ChooseUsernameScreen />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
