import { useState } from 'react';
import { ClientNetworkError } from '../../services/rest/api_error';
import { useApiErrorAlert } from '../../services/rest/api_error_alert';
import { send } from '../../services/rest/rest_client';

/**
 * Stands in for a screen whose script didn't load, so that the others stay usable. A browser keeps a
 * failed import for the life of the page, so Retry reloads it, but only once its server answers.
 */
export function ScriptFailure({ cause }: { cause: unknown }) {
  const [error, setError] = useState(() => new ClientNetworkError(cause));
  useApiErrorAlert('pageLoad', error, () =>
    send(location.href, { method: 'HEAD' }).then(() => location.reload(), setError),
  );
  return null;
}
