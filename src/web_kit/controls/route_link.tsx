import { type AnchorHTMLAttributes, type ComponentType, createContext, useContext } from 'react';

export interface RouteLinkProps extends AnchorHTMLAttributes<HTMLAnchorElement> {
  /** A path of the page's router. */
  to: string;
}

function PlainLink({ to, children, ...props }: RouteLinkProps) {
  return (
    <a {...props} href={to}>
      {children}
    </a>
  );
}

/** A page with a router puts its link here. The kit knows no router, so pages without one carry none. */
export const RouteLinkContext = createContext<ComponentType<RouteLinkProps>>(PlainLink);

/** What makes a control of the kit a link to the path, when there is one. */
export function useRouteLink(to: string | undefined) {
  const component = useContext(RouteLinkContext);
  return to === undefined ? {} : { component, to };
}
