/*
 * Shows the landing screen in the gallery in a single state, with nobody signed in and no failure
 * set.
 */
import type { GalleryPiece } from '../../../dev/gallery/piece';
import { AccountStage } from '../../../dev/gallery/AccountStage';
import { AuthLandingScreen } from './AuthLandingScreen';

export default {
  area: 'Account',
  name: 'Landing',
  render: () => (
    <>
      <AccountStage name="Signed out">
        <AuthLandingScreen />
      </AccountStage>
    </>
  ),
} satisfies GalleryPiece;
