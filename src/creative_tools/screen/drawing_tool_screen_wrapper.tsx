/** The host's answer to "requestInitialCanvasData". */
export interface InitialCanvasData {
  account: { currentRole: string; personId: string };
  featureFlags: Record<string, unknown>;
  initialCreativeTool: string;
}

/** Names the tool that the page was opened for. */
export function DrawingToolScreenWrapper({ initialCreativeTool }: InitialCanvasData) {
  return <main style={{ margin: 'auto' }}>{initialCreativeTool}</main>;
}
