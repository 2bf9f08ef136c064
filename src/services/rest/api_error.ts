import type { TranslationKey } from '../texts/translation_key';

/** What the user is offered after a failure. */
export type SuggestedAction = 'retry' | 'cancel' | 'logout';

/** What a request was for. An alert about its failure picks its buttons by it. */
export type RequestReason = 'userAction' | 'pageLoad' | 'backgroundAction';

/** A failed call of the platform, with what the user is told about it. */
export class ApiError extends Error {
  /** The server's error code, the HTTP status, or -1 for a failure on this side. */
  code?: number;
  suggestedAction?: SuggestedAction;
  uiTitle?: TranslationKey | string;
  uiMessage?: TranslationKey | string;
  /** The server's words for developers. */
  debugMessage?: string;
  underlyingError?: unknown;

  constructor(message: string, fields: Partial<Omit<ApiError, keyof Error>> = {}) {
    super(message);
    Object.assign(this, fields);
  }
}

/** What every call of the platform ends in. It never throws. */
export type ApiResult<Result = unknown> =
  { result: Result; error?: undefined } | { result?: undefined; error: ApiError };

/** What the server says when it refuses a call that it understood. */
export interface ErrorDict {
  error_code?: number;
  error_title?: string;
  error_message?: string;
  error_debug_message?: string;
}

const SIGNED_OUT_CODES: (number | undefined)[] = [610, 611];

export class BackendError extends ApiError {
  constructor(errorDict?: ErrorDict) {
    super(JSON.stringify(errorDict), {
      code: errorDict?.error_code,
      suggestedAction: SIGNED_OUT_CODES.includes(errorDict?.error_code) ? 'logout' : 'cancel',
      uiTitle: errorDict?.error_title,
      uiMessage: errorDict?.error_message,
      debugMessage: errorDict?.error_debug_message,
    });
  }
}

/** The server was not reached. */
export class ClientNetworkError extends ApiError {
  constructor(failure: unknown) {
    super(String(failure), clientFailure(failure, 'clientNetworkError'));
  }
}

/** A request could not be prepared. */
export class ClientRequestError extends ApiError {
  constructor(failure: unknown) {
    super(String(failure), clientFailure(failure, 'clientRequestError'));
  }
}

/** An answer could not be read. */
export class ParseError extends ApiError {
  constructor(failure: unknown) {
    super(String(failure), clientFailure(failure, 'apiResponseParseError'));
  }
}

function clientFailure(
  underlyingError: unknown,
  texts: 'clientNetworkError' | 'clientRequestError' | 'apiResponseParseError',
) {
  return {
    code: -1,
    suggestedAction: 'retry',
    uiTitle: { key: `${texts}Title` },
    uiMessage: { key: `${texts}Message` },
    underlyingError,
  } as const;
}

export class HttpError extends ApiError {
  constructor({ status, statusText }: Response, suggestedAction?: SuggestedAction) {
    const isServerFault = status >= 500 && status < 600;
    super(`${status}: ${statusText}`, {
      code: status,
      suggestedAction: suggestedAction ?? (isServerFault ? 'retry' : 'cancel'),
      ...httpErrorTexts(status, statusText, suggestedAction),
    });
  }
}

type ErrorTexts = Pick<ApiError, 'uiTitle' | 'uiMessage'>;

function httpErrorTexts(
  status: number,
  statusText: string,
  suggestedAction?: SuggestedAction,
): ErrorTexts {
  if (suggestedAction === 'logout') {
    return {
      uiTitle: { key: 'requireLoginErrorTitle' },
      uiMessage: { key: 'requireLoginErrorMessage' },
    };
  }
  if (status === 403) return { uiTitle: { key: 'notAuthorizedErrorTitle' } };
  if (status === 404) return { uiTitle: { key: 'notFoundErrorTitle' } };
  return genericErrorTexts(`${status} ${statusText}`);
}

export function genericErrorTexts(error: unknown): ErrorTexts {
  return {
    uiTitle: { key: 'genericErrorTitle' },
    uiMessage: { key: 'genericErrorMessage', options: { error } },
  };
}
