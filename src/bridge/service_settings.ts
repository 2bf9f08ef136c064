/**
 * Addresses and keys of services, given when the pages are built (environment variables that begin
 * with ORVANE_). The defaults are reserved names that lead nowhere.
 */
const given: Record<string, string | undefined> = import.meta.env;

/** Older web views open a websocket only at a whole address, not at a path of the page's origin. */
function socketAddress(address: string): string {
  return address.startsWith('/') ? location.origin.replace(/^http/, 'ws') + address : address;
}

/** What is given may be a path of the page's own origin, such as "/ov2_gql" and "/ws". */
function gqlEndpoints(givenHttp?: string, givenWs?: string, host = '') {
  return {
    httpUrl: givenHttp ?? (host && `https://${host}/ov2_gql`),
    wsUrl: socketAddress(givenWs ?? (host && `wss://${host}/ws`)),
  };
}

export const ServiceSettings = {
  /** What REST paths are put behind. Empty: the page's own origin. */
  apiBase: given.ORVANE_API_BASE ?? '',
  /** Only where it is "web" do stores post GraphQL to the address of their environment. */
  buildPlatform: given.ORVANE_BUILD_PLATFORM ?? 'android',
  /** The environments' GraphQL servers. "{number}" stands for the number of a preview. */
  gqlEndpoints: {
    local: gqlEndpoints(given.ORVANE_GQL_HTTP_LOCAL, given.ORVANE_GQL_WS_LOCAL),
    dev: gqlEndpoints(given.ORVANE_GQL_HTTP_DEV, given.ORVANE_GQL_WS_DEV),
    pr: gqlEndpoints(
      given.ORVANE_GQL_HTTP_PR,
      given.ORVANE_GQL_WS_PR,
      'pr-{number}.orvane.example',
    ),
    latest: gqlEndpoints(
      given.ORVANE_GQL_HTTP_LATEST,
      given.ORVANE_GQL_WS_LATEST,
      'latest.orvane.example',
    ),
    beta: gqlEndpoints(given.ORVANE_GQL_HTTP_BETA, given.ORVANE_GQL_WS_BETA, 'beta.orvane.example'),
    sec: gqlEndpoints(given.ORVANE_GQL_HTTP_SEC, given.ORVANE_GQL_WS_SEC, 'sec.orvane.example'),
    prod: gqlEndpoints(given.ORVANE_GQL_HTTP_PROD, given.ORVANE_GQL_WS_PROD, 'app.orvane.example'),
  },
  /** Whose servers the dialogs and players of the messaging page ask. Other pages ask production. */
  messagingGqlEnv: given.ORVANE_MESSAGING_GQL_ENV ?? '',
  /** Web-app addresses by which a phone app under test says which environment it belongs to. */
  webAppOrigins: {
    latest: given.ORVANE_ORIGIN_LATEST ?? 'https://latest.orvane.example',
    qa1: given.ORVANE_ORIGIN_QA1 ?? 'https://qa1.orvane.example',
    qa2: given.ORVANE_ORIGIN_QA2 ?? 'https://qa2.orvane.example',
    beta: given.ORVANE_ORIGIN_BETA ?? 'https://beta.orvane.example',
    sec: given.ORVANE_ORIGIN_SEC ?? 'https://sec.orvane.example',
  },
  /** The domain that the service's sites share. Empty: cookies stay with the page's own host. */
  parentDomain: given.ORVANE_PARENT_DOMAIN ?? '',
  /** Where usage events are posted. Empty: none are sent. */
  analyticsAddress: given.ORVANE_ANALYTICS_ADDRESS ?? '',
  analyticsKey: given.ORVANE_ANALYTICS_KEY ?? '',
  /** Used by every environment but production. */
  analyticsTestKey: given.ORVANE_ANALYTICS_TEST_KEY ?? '',
  /** Where error reports and feedback on them are posted. Empty: none are sent. */
  errorReportsAddress: given.ORVANE_ERROR_REPORTS_ADDRESS ?? '',
  isPullRequestBuild: given.ORVANE_IS_PR_BUILD === 'true',
  /** The host of the service's pictures. Empty: the page's own origin. */
  staticFilesOrigin: given.ORVANE_STATIC_FILES_ORIGIN ?? '',
  /** The service's web site, which has the help pages. */
  webSiteOrigin: given.ORVANE_WEB_SITE_ORIGIN ?? 'https://www.orvane.example',
  studentSignInArticle:
    given.ORVANE_STUDENT_SIGN_IN_ARTICLE ?? 'https://help.orvane.example/how-students-sign-in',
  altTextArticle: given.ORVANE_ALT_TEXT_ARTICLE ?? 'https://help.orvane.example/alt-text',
  captionsArticle: given.ORVANE_CAPTIONS_ARTICLE ?? 'https://help.orvane.example/video-captions',
  /** An attached file whose source lies there is called a Google Doc. */
  googleDocsDomain: given.ORVANE_GOOGLE_DOCS_DOMAIN ?? 'docs.google.com',
  /** The page of the browser extension in its store. */
  extensionStoreAddress:
    given.ORVANE_EXTENSION_STORE_ADDRESS ?? 'https://extensions.orvane.example',
  /** The hosted service that holds the lessons, the space in it, and the token that may read it. */
  lessonsAddress: given.ORVANE_LESSONS_ADDRESS ?? 'https://lessons.orvane.example',
  lessonsSpace: given.ORVANE_LESSONS_SPACE ?? '',
  lessonsToken: given.ORVANE_LESSONS_TOKEN ?? '',
  /** The beginning of the path that the routes of the signed-out app don't see. */
  routerBasename: given.ORVANE_ROUTER_BASENAME ?? '',
  /** The hosted translation service. Empty: the built-in texts stay in use. */
  translationsAddress: given.ORVANE_TRANSLATIONS_ADDRESS ?? '',
  translationsProject: given.ORVANE_TRANSLATIONS_PROJECT ?? '',
};
