import type { CSSProperties } from 'react';
import styles from './ChannelAvatar.module.css';
import { NetworkImage } from './NetworkImage';

interface ChannelAvatarProps {
  readonly channel: {
    readonly displayName: string;
    readonly avatarUrl?: string | undefined;
  };
  readonly size: number;
  /** 0.28 of the size when missing. */
  readonly cornerRadius?: number;
  /** The ground of the initial, as a CSS background; lime when missing. */
  readonly fallbackGradient?: string;
}

/** The picture of a stream channel, or the first letter of its name. The name itself stands beside it. */
export function ChannelAvatar({
  channel,
  size,
  cornerRadius = size * 0.28,
  fallbackGradient,
}: ChannelAvatarProps) {
  const style = {
    '--size': `${size}px`,
    '--radius': `${cornerRadius}px`,
    ...(fallbackGradient !== undefined && { '--ground': fallbackGradient, '--ink': '#fff' }),
  } as CSSProperties;
  return (
    <span className={styles.avatar} style={style} aria-hidden="true">
      <NetworkImage
        url={channel.avatarUrl}
        fallback={<span className={styles.initial}>{channelInitials(channel.displayName)}</span>}
      />
    </span>
  );
}

export function channelInitials(displayName: string): string {
  const [first] = displayName.trim();
  return first?.toUpperCase() ?? '?';
}
