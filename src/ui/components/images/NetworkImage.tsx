/*
 * Shows a picture by its url and the fallback until that picture is drawn. The image memory is
 * asked first: a hit starts as 'drawn', a miss as 'loading', which lets the effect load it. A
 * loaded source goes through 'decoding', where the img element exists but the fallback still
 * stands, until the element reports its load. Failures of either step end in 'failed', and the
 * return of the network starts the search anew.
 */
import { useEffect, useState, type CSSProperties, type ReactNode } from 'react';
import { imageMemoryProvider, type ImageMemory } from '../../../core/images/image-memory';
import { useNetworkReturn } from '../../../core/network-status/use-network-return';
import { useValue } from '../../../core/state/react';
import styles from './NetworkImage.module.css';

interface NetworkImageProps {
  readonly url: string | undefined;
  readonly fit?: 'cover' | 'contain';
  /** Which part of the picture is kept, in the words of `object-position`. */
  readonly alignment?: string;
  /** Shown until the picture is there, and in its place when there is none. */
  readonly fallback?: ReactNode;
}

/**
 * The url tells which request the state belongs to, so that a changed prop is noticed during
 * render. A source is there only while decoding or drawn.
 */
interface Picture {
  readonly url: string | undefined;
  readonly source?: string;
  readonly state: 'loading' | 'decoding' | 'drawn' | 'failed';
}

/** A picture from the network as decoration, filling the nearest positioned parent. One seen lately is there at once. */
export function NetworkImage({
  url,
  fit = 'cover',
  alignment = 'center',
  fallback,
}: NetworkImageProps) {
  const memory = useValue(imageMemoryProvider);
  const [latest, setPicture] = useState(() => findPicture(memory, url));
  let picture = latest;
  // Setting the state during render, not in an effect, keeps the old url's picture from being
  // painted once under the new url. The local variable serves the rest of this pass.
  if (picture.url !== url) {
    picture = findPicture(memory, url);
    setPicture(picture);
  }

  const isLoading = picture.state === 'loading';
  // Depends on the boolean and not on the whole picture, so that it runs again only when loading
  // starts or ends.
  useEffect(() => {
    if (url === undefined || !isLoading) return;
    let isWanted = true;
    memory.load(url).then(
      (source) => {
        if (isWanted) setPicture({ url, source, state: 'decoding' });
      },
      () => {
        if (isWanted) setPicture({ url, state: 'failed' });
      },
    );
    // The load itself goes on; only its result is dropped, as it may belong to an earlier url.
    return () => {
      isWanted = false;
    };
  }, [memory, url, isLoading]);

  // Back in 'loading', the picture makes the effect above load it again.
  useNetworkReturn(picture.state === 'failed', () => setPicture(findPicture(memory, url)));

  const { source, state } = picture;
  return (
    <>
      {state !== 'drawn' && fallback}
      {source !== undefined && (
        <img
          src={source}
          alt=""
          draggable={false}
          className={styles.image}
          data-drawn={state === 'drawn'}
          style={{ objectFit: fit, objectPosition: alignment } satisfies CSSProperties}
          onLoad={() => {
            // A picture from memory is 'drawn' before its element loads, so this spares it a
            // needless render.
            if (state !== 'drawn') setPicture({ url, source, state: 'drawn' });
          }}
          onError={() => {
            // Forgotten first, or the next search would find the same broken source and call it
            // drawn.
            if (url !== undefined) memory.forget(url);
            setPicture({ url, state: 'failed' });
          }}
        />
      )}
    </>
  );
}

/**
 * Without a url the state stays 'loading' and the effect does nothing, so the fallback remains.
 */
function findPicture(memory: ImageMemory, url: string | undefined): Picture {
  const source = url === undefined ? undefined : memory.find(url);
  return source === undefined ? { url, state: 'loading' } : { url, source, state: 'drawn' };
}
