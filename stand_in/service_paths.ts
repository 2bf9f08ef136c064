/** Where the stand-in platform answers GraphQL, over HTTP and over the websocket. */
export const GRAPHQL_PATH = '/ov2_gql';
export const LIVE_PATH = '/ws';
