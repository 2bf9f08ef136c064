import type { ComponentProps, ReactNode } from 'react';

/** Controls that belong together, under their name. */
export function Panel({ name, children }: { name: string; children: ReactNode }) {
  return (
    <section aria-label={name}>
      <h2>{name}</h2>
      {children}
    </section>
  );
}

/** The icon is one of the paths of `@mdi/js`. */
export function Button({ icon, children, ...props }: ComponentProps<'button'> & { icon?: string }) {
  return (
    <button type="button" className="desk-button" {...props}>
      {icon && (
        <svg className="icon" viewBox="0 0 24 24" aria-hidden="true">
          <path d={icon} />
        </svg>
      )}
      {children}
    </button>
  );
}
