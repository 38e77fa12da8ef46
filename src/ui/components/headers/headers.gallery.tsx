/*
 * Draws samples of the headers and of the progress ring for the gallery, each in a named State.
 * Their words come from the app's localizations, so lengths and capitals follow the language in
 * use. The samples keep no state of their own; the default export hands the gallery the function
 * that draws them.
 */
import { State, type GalleryPiece } from '../../../../dev/gallery/piece';
import { useAppLocalizations } from '../../../l10n/localizations';
import { autoStoriesIcon, sensorsIcon, shareIcon } from '../../icons/icons';
import { IconButton } from '../buttons/IconButton';
import { ProgressRing } from '../buttons/ProgressRing';
import { BackHeader } from './BackHeader';
import { IconLabel } from './IconLabel';
import { WordmarkHeader } from './WordmarkHeader';

function Headers() {
  const texts = useAppLocalizations();
  // Stands in for real actions. It can't be left out of the first IconLabel, which draws its
  // button only when there is a handler.
  const act = (): void => {};
  return (
    <>
      <State name="BackHeader" height={64}>
        <BackHeader
          title={texts.liveStream}
          trailing={<IconButton icon={shareIcon} label={texts.share} onPress={act} />}
        />
      </State>
      <State name="BackHeader, too long" height={64}>
        <BackHeader title={texts.offlineListUpdateItself} />
      </State>
      <State name="IconLabel">
        <IconLabel
          icon={sensorsIcon}
          iconColor="var(--danger)"
          label={texts.otherLiveStreams.toLocaleUpperCase(texts.formatLocale)}
          actionLabel={texts.seeAll}
          onAction={act}
        />
        <IconLabel
          icon={autoStoriesIcon}
          label={texts.relatedGuides.toLocaleUpperCase(texts.formatLocale)}
        />
      </State>
      <State name="WordmarkHeader, bar above and below">
        <div style={{ display: 'flex', flexWrap: 'wrap', gap: 48 }}>
          <WordmarkHeader isBarAbove />
          <WordmarkHeader isBarAbove={false} />
        </div>
      </State>
      <State name="ProgressRing">
        <div style={{ display: 'flex', gap: 24, alignItems: 'center' }}>
          <ProgressRing label={texts.loading} />
          <ProgressRing size={24} strokeWidth={3} color="var(--gold)" />
          <ProgressRing size={16} strokeWidth={2} />
        </div>
      </State>
    </>
  );
}

/**
 * The function is handed over uncalled, because its hook may run only while React renders. With
 * `satisfies` the object is checked against GalleryPiece but keeps its own narrower type.
 */
export default {
  area: 'Kit',
  name: 'Headers and small parts',
  render: Headers,
} satisfies GalleryPiece;
