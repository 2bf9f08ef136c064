import { useEffect } from 'react';
import { createRoot } from 'react-dom/client';
import { useLoadedFeatureFlags } from '../../services/feature_flags/feature_flags';

export function renderApp(element: HTMLElement): void {
  createRoot(element).render(<AppRoot />);
}

function AppRoot() {
  const [, { load }] = useLoadedFeatureFlags();
  useEffect(() => {
    load();
  }, [load]);
  return (
    <main className="screens-to-come">
      <h1>Messaging</h1>
      <p>Its screens are still to come.</p>
    </main>
  );
}
