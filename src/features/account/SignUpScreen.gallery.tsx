/*
 * Shows the sign-up page in the gallery twice: as it opens, and on a stage that gets the failure
 * 'userAlreadyExists'.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { AccountStage } from '../../../dev/gallery/AccountStage';
import { SignUpScreen } from './SignUpScreen';

export default {
  area: 'Account',
  name: 'Sign up',
  render: () => (
    <>
      <AccountStage name="Fresh">
        <SignUpScreen />
      </AccountStage>
      <AccountStage name="Taken address" failure="userAlreadyExists">
        <SignUpScreen />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
