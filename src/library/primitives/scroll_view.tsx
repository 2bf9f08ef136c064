import { View, type ViewProps } from './view';

/** A box that takes the room it gets and scrolls what is taller. */
export function ScrollView({ className = '', ...props }: ViewProps) {
  return <View {...props} className={`orvane-scroll-view ${className}`} />;
}
