interface RowIconProps {
  /** One of `@mdi/js`. */
  path: string;
  className?: string;
}

/** An icon that every row has: a plain element, which the list styles. */
export const RowIcon = ({ path, className = '' }: RowIconProps) => (
  <svg viewBox="0 0 24 24" aria-hidden="true" className={`icon ${className}`}>
    <path d={path} />
  </svg>
);
