/*
 * Shows the settings' page frame with enough rows to scroll, so that its button to the top can be
 * tried in the gallery.
 */
import { State, type GalleryPiece } from '../../../../dev/gallery/piece';
import { SectionCard } from '../cards/SectionCard';
import { tuneIcon } from '../../icons/icons';
import { ScrollablePageBody } from './ScrollablePageBody';

/**
 * The fixed height of 480 gives the inner scroller its limit; 24 rows, each with at least 36 px of
 * margin and padding, overflow it.
 */
function Scrolling() {
  return (
    <State name="ScrollablePageBody; its button comes below 600 px" height={480}>
      <ScrollablePageBody>
        {Array.from({ length: 24 }, (_row, index) => (
          <div
            key={index}
            className="card"
            style={{ display: 'flex', gap: 14, alignItems: 'center', marginTop: 12, padding: 12 }}
          >
            <SectionCard icon={tuneIcon} />
            {index + 1}
          </div>
        ))}
      </ScrollablePageBody>
    </State>
  );
}

export default { area: 'Kit', name: 'Scrolling page', render: Scrolling } satisfies GalleryPiece;
