import { readStored, writeStored } from '../../basics/browser_storage';
import { generateUuid } from '../../basics/uuid';
import { ServiceSettings } from '../../bridge/service_settings';

/** Session storage, so that nothing of a pupil's visit is remembered once the tab is closed. */
const VISIT_KEY = '__orvane_falvendo_analytics_visit__';

let apiKey = '';
let userId: string | undefined;

export function startAnalyticsClient(key: string) {
  apiKey = key;
  userId = undefined;
}

export function setAnalyticsUserId(id: string | undefined) {
  userId = id;
}

export function setAnalyticsUserProperties(userProperties: Record<string, unknown>) {
  return send({ userProperties });
}

export function logAnalyticsEvent(eventType: string, eventProperties: Record<string, unknown>) {
  return send({ eventType, eventProperties });
}

/** Never fails: no press of a button may depend on whether its event can be sent. */
async function send(record: Record<string, unknown>) {
  if (!ServiceSettings.analyticsAddress) return;
  try {
    await fetch(ServiceSettings.analyticsAddress, {
      method: 'POST',
      credentials: 'omit',
      keepalive: true,
      body: JSON.stringify({ apiKey, userId, visitId: visitId(), time: Date.now(), ...record }),
    });
  } catch {
    // The event is lost, and nobody need know.
  }
}

function visitId() {
  const stored = readStored('session', VISIT_KEY);
  if (stored) return stored;
  const drawn = generateUuid();
  writeStored('session', VISIT_KEY, drawn);
  return drawn;
}
