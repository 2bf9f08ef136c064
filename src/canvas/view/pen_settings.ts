export type PenMode = 'select' | 'default' | 'glitter' | 'erase' | 'pointer';

/** How a pen draws. */
export interface PenSettings {
  mode: PenMode;
  color: string;
  /** Overrides the opacity of the colour. */
  alpha?: number;
  /** In pixels of the screen, whatever the zoom. */
  size: number;
}
