/*
 * Shows the gate and what replaces it in the gallery, in four states: waiting for the
 * confirmation, refused by Discord, without an address, and verified. Two made-up users feed them,
 * the second derived from the first, and each goes through `toAuthUser` before the gate gets it.
 */
import type { GalleryPiece } from '../../../../dev/gallery/piece';
import type { BackendUser } from '../../../backend/auth/auth';
import { AccountStage } from '../../../../dev/gallery/AccountStage';
import { EmailVerificationStatusBanner } from '../confirmation/EmailVerificationStatusBanner';
import { toAuthUser } from '../session/auth-user';
import { AccountVerificationGate } from './AccountVerificationGate';
import { CommunityVerifiedBlock } from './CommunityVerifiedBlock';

/**
 * The address stands in `newEmail` while `email` is undefined: it has been given but not
 * confirmed. Its length also shows how the card copes with long text.
 */
const waiting: BackendUser = {
  id: 'waiting',
  email: undefined,
  emailConfirmedAt: undefined,
  newEmail: 'a.rather.long.address@quorvel.example',
  isAnonymous: true,
  identities: [],
  metadata: {},
};

/**
 * The same user after the confirmation: the address has moved from `newEmail` to `email`, and the
 * account is no longer anonymous.
 */
const verified: BackendUser = {
  ...waiting,
  email: waiting.newEmail,
  emailConfirmedAt: '2026-01-01T00:00:00Z',
  newEmail: undefined,
  isAnonymous: false,
};

export default {
  area: 'Account',
  name: 'Community for verified accounts',
  render: () => (
    <>
      <AccountStage name="Waiting for the confirmation" user={waiting} height={640}>
        <EmailVerificationStatusBanner />
        <AccountVerificationGate user={toAuthUser(waiting)} isActive />
      </AccountStage>
      <AccountStage
        name="Discord belongs to somebody else"
        user={waiting}
        failure="identityAlreadyExists"
        height={700}
      >
        <AccountVerificationGate user={toAuthUser(waiting)} isActive />
      </AccountStage>
      <AccountStage name="Without an address" height={400}>
        <AccountVerificationGate user={toAuthUser({ ...waiting, newEmail: undefined })} isActive />
      </AccountStage>
      <AccountStage name="Verified" user={verified} height={260}>
        <CommunityVerifiedBlock />
        <EmailVerificationStatusBanner />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
