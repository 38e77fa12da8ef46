/*
 * Puts the cards and banners of this folder side by side in the gallery, each in the states that
 * change its look. The texts come from the app's localizations, so the pieces show real wording.
 * Nothing here loads data: failures are constructed on the spot and every action is the same empty
 * function.
 */
import { State, type GalleryPiece } from '../../../../dev/gallery/piece';
import { AppFailure } from '../../../core/failures/app-failure';
import { useAppLocalizations } from '../../../l10n/localizations';
import { balanceIcon, notificationsOutlineIcon, syncIcon } from '../../icons/icons';
import { FailureBanner } from './FailureBanner';
import { FailureCard } from './FailureCard';
import { GoldLabelTag } from './GoldLabelTag';
import { OfflineBanner } from './OfflineBanner';
import { SectionCard } from './SectionCard';
import { StatusMessageCard } from './StatusMessageCard';

function Cards() {
  const texts = useAppLocalizations();
  // Does nothing when run, but its presence matters: an undefined action would disable the retry
  // buttons and drop the one of StatusMessageCard.
  const act = (): void => {};
  // FailureCard gets finished AppFailure objects, while FailureBanner gets a bare Error and so
  // also passes through classifyFailure. Of the two offline banners the second is not forced, so
  // it opens only while the network status is 'offline', and having no `onRetry` its button is
  // disabled. The second StatusMessageCard has neither label nor action and therefore no button.
  return (
    <>
      <State name="StatusMessageCard, busy, with an action">
        <StatusMessageCard
          icon={syncIcon}
          title={texts.noFreshDataYet}
          message={texts.whenSomethingLandsChannel}
          actionLabel={texts.retry}
          onAction={act}
          isBusy
        />
      </State>
      <State name="StatusMessageCard">
        <StatusMessageCard
          icon={balanceIcon}
          title={texts.noUpdatesYet}
          message={texts.whenSomethingLandsChannel}
        />
      </State>
      <State name="FailureCard, offline">
        <FailureCard
          title={texts.somethingWentWrong}
          failure={new AppFailure('offline')}
          onRetry={act}
        />
      </State>
      <State name="FailureCard, server, without a retry">
        <FailureCard title={texts.somethingWentWrong} failure={new AppFailure('server')} />
      </State>
      <State name="FailureBanner">
        <FailureBanner title={texts.somethingWentWrong} error={new Error('?')} onRetry={act} />
      </State>
      <State name="OfflineBanner, forced; the next one follows the switch">
        <OfflineBanner isForced onRetry={act} />
        <OfflineBanner message={texts.offlineViewingSaved} />
      </State>
      <State name="SectionCard, GoldLabelTag">
        <div style={{ display: 'flex', gap: 12, alignItems: 'center' }}>
          <SectionCard icon={notificationsOutlineIcon} />
          <SectionCard icon={notificationsOutlineIcon} color="var(--gold)" />
          <GoldLabelTag />
        </div>
      </State>
    </>
  );
}

export default { area: 'Kit', name: 'Cards', render: Cards } satisfies GalleryPiece;
