import { View } from './view';

export interface SpacerProps {
  width?: number;
  height?: number;
  /** 1 lets the gap give way where room runs short. */
  flexShrink?: number;
}

/** An empty box that keeps things apart. */
export function Spacer(style: SpacerProps) {
  return <View style={style} />;
}
