/**
 * Addresses and keys of services, given when the pages are built (environment variables that begin
 * with ORVANE_). The defaults are reserved names that lead nowhere.
 */
const given = import.meta.env;

function setting(name: string, fallback = ''): string {
  return given[`ORVANE_${name}`] ?? fallback;
}

/** Older web views open a websocket only at a whole address, not at a path of the page's origin. */
function socketAddress(address: string): string {
  return address.startsWith('/') ? location.origin.replace(/^http/, 'ws') + address : address;
}

/** Both addresses may be paths of the page's own origin, such as "/ov2_gql" and "/ws". */
function gqlEndpoints(environment: string, host?: string) {
  return {
    httpUrl: setting(`GQL_HTTP_${environment}`, host && `https://${host}/ov2_gql`),
    wsUrl: socketAddress(setting(`GQL_WS_${environment}`, host && `wss://${host}/ws`)),
  };
}

export const ServiceSettings = {
  /** What REST paths are put behind. Empty: the page's own origin. */
  apiBase: setting('API_BASE'),
  /** Only where it is "web" do stores post GraphQL to the address of their environment. */
  buildPlatform: setting('BUILD_PLATFORM', 'android'),
  /** The environments' GraphQL servers. "{number}" stands for the number of a preview. */
  gqlEndpoints: {
    local: gqlEndpoints('LOCAL'),
    dev: gqlEndpoints('DEV'),
    pr: gqlEndpoints('PR', 'pr-{number}.orvane.example'),
    latest: gqlEndpoints('LATEST', 'latest.orvane.example'),
    beta: gqlEndpoints('BETA', 'beta.orvane.example'),
    sec: gqlEndpoints('SEC', 'sec.orvane.example'),
    prod: gqlEndpoints('PROD', 'app.orvane.example'),
  },
  /** Web-app addresses by which a phone app under test says which environment it belongs to. */
  webAppOrigins: {
    latest: setting('ORIGIN_LATEST', 'https://latest.orvane.example'),
    qa1: setting('ORIGIN_QA1', 'https://qa1.orvane.example'),
    qa2: setting('ORIGIN_QA2', 'https://qa2.orvane.example'),
    beta: setting('ORIGIN_BETA', 'https://beta.orvane.example'),
    sec: setting('ORIGIN_SEC', 'https://sec.orvane.example'),
  },
  /** The domain that the service's sites share. Empty: cookies stay with the page's own host. */
  parentDomain: setting('PARENT_DOMAIN'),
};
