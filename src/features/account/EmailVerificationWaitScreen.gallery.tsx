/*
 * Shows the wait for a confirmed address in the gallery, without a password and with the mail
 * marked as just sent, so that resending has to wait.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { AccountStage } from '../../../dev/gallery/AccountStage';
import { EmailVerificationWaitScreen } from './EmailVerificationWaitScreen';

export default {
  area: 'Account',
  name: 'Waiting for the confirmation',
  render: () => (
    <>
      <AccountStage name="Mail just sent">
        <EmailVerificationWaitScreen
          email="ann@quorvel.example"
          password={undefined}
          isMailJustSent
        />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
