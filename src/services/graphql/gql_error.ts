import { fieldsOf } from '../../basics/outside_values';
import type { ValueOf } from '../../basics/value_of';
import { ApiError, genericErrorTexts } from '../rest/api_error';

/** The typenames of the payloads by which the platform's GraphQL fields say that they failed. */
export const GqlErrorType = {
  NotFound: 'NotFound',
  NotAllowed: 'NotAllowed',
  InvalidArgument: 'InvalidArgument',
  InvalidAuth: 'InvalidAuth',
} as const;
export type GqlErrorType = ValueOf<typeof GqlErrorType>;

export interface GqlErrorPayload {
  __typename: GqlErrorType;
  debugMessage?: string;
}

export function isGqlErrorPayload(payload: unknown): payload is GqlErrorPayload {
  return Object.values<unknown>(GqlErrorType).includes(fieldsOf(payload).__typename);
}

/** The server could not run the operation as a whole. */
export class GqlResponseError extends ApiError {
  constructor(errors: { message?: string }[]) {
    super(JSON.stringify(errors), {
      code: -1,
      suggestedAction: 'retry',
      ...genericErrorTexts(errors[0]?.message),
    });
  }
}

/** The field that was asked for answered with one of its error types. */
export class GqlPayloadError extends ApiError {
  constructor(payload: GqlErrorPayload) {
    super(JSON.stringify(payload), {
      code: -1,
      suggestedAction: payload.__typename === GqlErrorType.InvalidAuth ? 'logout' : 'retry',
      ...genericErrorTexts(payload.debugMessage),
    });
  }
}
