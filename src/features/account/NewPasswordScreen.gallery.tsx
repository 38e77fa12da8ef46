/*
 * Shows the new-password page in the gallery twice: as it opens, and on a stage that gets the
 * failure 'samePassword'.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { AccountStage } from '../../../dev/gallery/AccountStage';
import { NewPasswordScreen } from './NewPasswordScreen';

export default {
  area: 'Account',
  name: 'New password',
  render: () => (
    <>
      <AccountStage name="Fresh">
        <NewPasswordScreen />
      </AccountStage>
      <AccountStage name="Unchanged password" failure="samePassword">
        <NewPasswordScreen />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
