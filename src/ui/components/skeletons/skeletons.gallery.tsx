/*
 * Shows the loading placeholders in the gallery: the ready-made content list, and a card put
 * together from single bars to show how the parts nest.
 */
import { State, type GalleryPiece } from '../../../../dev/gallery/piece';
import { ContentSkeletonList } from './ContentSkeletonList';
import { ShimmerBlock } from './ShimmerBlock';
import { SkeletonBar } from './SkeletonBar';
import { SkeletonCard } from './SkeletonCard';

/**
 * In the second sample the card's height of 87 is the picture bar's 63 plus the padding of 12
 * above and below. The bars inside are drawn over the card's fainter shape, because the measuring
 * goes through the elements in document order.
 */
function Skeletons() {
  return (
    <>
      <State name="ContentSkeletonList" height={620}>
        <ContentSkeletonList />
      </State>
      <State name="ShimmerBlock with bars in a card">
        <ShimmerBlock>
          <SkeletonCard height={87} padding={12}>
            <div style={{ display: 'flex', gap: 12 }}>
              <SkeletonBar width={112} height={63} cornerRadius={11} />
              <div style={{ display: 'grid', flex: 1, gap: 7, alignContent: 'start' }}>
                <SkeletonBar height={13} />
                <SkeletonBar height={10} />
                <SkeletonBar width="55%" height={10} />
              </div>
            </div>
          </SkeletonCard>
        </ShimmerBlock>
      </State>
    </>
  );
}

export default { area: 'Kit', name: 'Placeholders', render: Skeletons } satisfies GalleryPiece;
