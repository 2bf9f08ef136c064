/** The host's answer to "requestInitialCanvasData". */
export interface InitialCanvasData {
  account: { currentRole: string; personId: string };
  featureFlags: Record<string, unknown>;
  initialCreativeTool: string;
}

/** Names the tool that the page was opened for. */
export function DrawingToolScreenWrapper({ initialCreativeTool }: InitialCanvasData) {
  return (
    <main className="screens-to-come">
      <h1>Creative tool</h1>
      <p>It was opened for “{initialCreativeTool}”. Its screens are still to come.</p>
    </main>
  );
}
