import type { CSSProperties } from 'react';
import { assetUrl } from './asset-url';
import { NetworkImage } from './NetworkImage';
import styles from './RoomHeroImage.module.css';

interface RoomHeroImageProps {
  readonly url?: string | undefined;
  readonly size: number;
}

/** The round picture of a player; without one of their own, the player of the app's art. */
export function RoomHeroImage({ url, size }: RoomHeroImageProps) {
  return (
    <span className={styles.avatar} style={{ '--size': `${size}px` } as CSSProperties}>
      <NetworkImage
        url={url || undefined}
        fallback={
          <img
            className={styles.fallback}
            src={assetUrl('images/room_hero.jpg')}
            alt=""
            draggable={false}
            onError={({ currentTarget }) => {
              currentTarget.hidden = true;
            }}
          />
        }
      />
    </span>
  );
}
