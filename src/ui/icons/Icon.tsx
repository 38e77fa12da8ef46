import styles from './Icon.module.css';

interface IconProps {
  /** An outline of `icons.ts`. */
  readonly icon: string;
  readonly size: number;
  /** By default the colour of the text around it. */
  readonly color?: string;
  readonly className?: string | undefined;
}

/** Icons only accompany a text or a named control, so screen readers pass them over. */
export function Icon({ icon, size, color = 'currentColor', className }: IconProps) {
  return (
    <svg
      className={className === undefined ? styles.icon : `${styles.icon} ${className}`}
      width={size}
      height={size}
      viewBox="0 -960 960 960"
      fill={color}
      aria-hidden="true"
    >
      <path d={icon} />
    </svg>
  );
}
