import type { ReactNode } from 'react';
import { Icon } from '../../icons/Icon';
import { newspaperIcon } from '../../icons/icons';
import styles from './CoverImage.module.css';
import { NetworkImage } from './NetworkImage';

interface CoverImageProps {
  readonly url?: string | undefined;
  readonly fit?: 'cover' | 'contain';
  /** Which part of the picture is kept, in the words of `object-position`. */
  readonly alignment?: string;
  readonly placeholderIconSize: number;
  /** In place of the newspaper icon. */
  readonly placeholder?: ReactNode;
}

/** A picture that fills its box. What lies behind it shows until it is there, and through its clear parts. */
export function CoverImage({
  url,
  fit = 'cover',
  alignment = 'center',
  placeholderIconSize,
  placeholder,
}: CoverImageProps) {
  return (
    <span className={styles.cover}>
      {placeholder ?? (
        <span className={styles.placeholder}>
          <Icon icon={newspaperIcon} size={placeholderIconSize} />
        </span>
      )}
      <NetworkImage url={url} fit={fit} alignment={alignment} />
    </span>
  );
}
