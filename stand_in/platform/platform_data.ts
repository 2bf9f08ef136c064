import type { ReceivedRequest } from './request_log.ts';
import type { ConversationSeed } from './school/conversations.ts';
import { readData } from './school/read_data.ts';

type Answers = Record<string, unknown>;

/** Works out an answer from the request, for journeys to which a fixed answer is not enough. */
type AnswerFunction = (request: ReceivedRequest) => unknown;

export interface PlatformData {
  /** The "response" of REST calls by method and path, such as "GET /api/app/features". */
  rest: Answers;
  /** The "data" of GraphQL answers by the name of the operation. */
  graphql: Answers;
  /** In place of those of "data/conversations.json". */
  conversations: ConversationSeed[];
}

/**
 * Looks an answer up in what a journey gave, then in the fixed answers of "data/rest.json". These are read
 * again for each request, so that a change shows at the page's next call.
 */
export async function findAnswer(
  given: Partial<PlatformData>,
  kind: 'rest' | 'graphql',
  request: ReceivedRequest,
  name: string,
): Promise<{ value: unknown } | undefined> {
  const answers = { ...(kind === 'rest' && readData<Answers>('rest')), ...given[kind] };
  if (!Object.hasOwn(answers, name)) return undefined;
  const answer = answers[name];
  return { value: isAnswerFunction(answer) ? await answer(request) : answer };
}

function isAnswerFunction(answer: unknown): answer is AnswerFunction {
  return typeof answer === 'function';
}
