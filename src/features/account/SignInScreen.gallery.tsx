/*
 * Shows the sign-in page in the gallery three times: as it opens, and with the failures
 * 'invalidCredentials' and 'emailNotConfirmed', which each add something of their own below the
 * message.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { AccountStage } from '../../../dev/gallery/AccountStage';
import { SignInScreen } from './SignInScreen';

export default {
  area: 'Account',
  name: 'Sign in',
  render: () => (
    <>
      <AccountStage name="Fresh">
        <SignInScreen />
      </AccountStage>
      <AccountStage name="Wrong password" failure="invalidCredentials">
        <SignInScreen />
      </AccountStage>
      <AccountStage name="Unconfirmed address" failure="emailNotConfirmed">
        <SignInScreen />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
