import { type DocumentNode, print } from 'graphql';
import { ServiceSettings } from '../../bridge/service_settings';
import { useSettings } from '../../bridge/settings';
import { type ApiResult, ParseError } from '../rest/api_error';
import { api, constructPayload, failedRequest } from '../rest/rest_client';
import { GqlPayloadError, GqlResponseError, isGqlErrorPayload } from './gql_error';

/** A query or a mutation. Any further fields are sent with it. */
export interface GqlOperation {
  query: DocumentNode;
  variables?: Record<string, unknown>;
}

/**
 * Posts a query or a mutation. The result is the value of its first field, or with `raw` all the
 * data, error payloads included. It never rejects.
 */
export type GqlPost = <Result>(
  operation: GqlOperation,
  raw?: boolean,
) => Promise<ApiResult<Result>>;

interface GqlAnswer {
  data?: Record<string, unknown> | null;
  errors?: { message?: string }[];
}

console.log(`Using v1 backend endpoint at ${ServiceSettings.apiBase}/`);

const gqlPosts = new Map<string, GqlPost>();

/** The function is the same everywhere and changes only with the address in the settings. */
export function useGqlPost(): { gqlPost: GqlPost } {
  const [{ gqlHttpUrl }] = useSettings();
  const gqlPost = gqlPosts.get(gqlHttpUrl) ?? createGqlPost(gqlHttpUrl);
  gqlPosts.set(gqlHttpUrl, gqlPost);
  return { gqlPost };
}

function createGqlPost(address: string): GqlPost {
  return async <Result>(operation: GqlOperation, raw = false): Promise<ApiResult<Result>> => {
    try {
      const body = JSON.stringify({ ...operation, query: print(operation.query) });
      const answer = await api<GqlAnswer | null>(address, constructPayload('POST', { body }));
      return { result: readResult(answer, raw) as Result };
    } catch (error) {
      return failedRequest(address, error);
    }
  };
}

function readResult(answer: GqlAnswer | null, raw: boolean): unknown {
  if (answer?.errors) throw new GqlResponseError(answer.errors);
  const result = raw ? answer?.data : Object.values(answer?.data ?? {})[0];
  if (!result) throw new ParseError('The answer holds no data');
  if (!raw && isGqlErrorPayload(result)) throw new GqlPayloadError(result);
  return result;
}

/** Ids have characters that the name of a field may not have. */
export function toGqlAlias(id: string): string {
  return id.replace('.', '').replaceAll('-', '_');
}
