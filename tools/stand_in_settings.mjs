/** Settings that point the pages at the stand-in platform, which serves them too. */
export const STAND_IN_SETTINGS = {
  ORVANE_GQL_HTTP_LOCAL: '/ov2_gql',
  ORVANE_GQL_WS_LOCAL: '/ws',
  ORVANE_GQL_HTTP_PROD: '/ov2_gql',
  ORVANE_GQL_WS_PROD: '/ws',
  ORVANE_ERROR_REPORTS_ADDRESS: '/api/error_reports',
  ORVANE_LESSONS_ADDRESS: '/lesson_service',
  ORVANE_LESSONS_SPACE: 'willowlane01',
  ORVANE_LESSONS_TOKEN: 'StandInDeliveryToken0123456789StandInTokens',
};
