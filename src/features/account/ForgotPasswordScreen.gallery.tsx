/*
 * Shows the forgot-password page in the gallery twice: as it opens, and on a stage that gets the
 * failure 'emailSendRateLimited'.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { AccountStage } from '../../../dev/gallery/AccountStage';
import { ForgotPasswordScreen } from './ForgotPasswordScreen';

export default {
  area: 'Account',
  name: 'Forgot password',
  render: () => (
    <>
      <AccountStage name="Fresh">
        <ForgotPasswordScreen />
      </AccountStage>
      <AccountStage name="Too many mails" failure="emailSendRateLimited">
        <ForgotPasswordScreen />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
