import { readFile } from 'node:fs/promises';
import type { ReceivedRequest } from './request_log.ts';

type Answers = Record<string, unknown>;

/** Where a file is not enough, a journey gives a function of the request as the answer. */
type AnswerFunction = (request: ReceivedRequest) => unknown;

export interface PlatformData {
  /** The "response" of REST calls by method and path, such as "GET /api/app/features". */
  rest: Answers;
  /** The "data" of GraphQL answers by the name of the operation. */
  graphql: Answers;
}

/**
 * Looks an answer up in what a journey gave, then in the files of the folder "data". These are read
 * anew for each request, so that a change shows at the page's next call.
 */
export async function findAnswer(
  given: Partial<PlatformData>,
  kind: keyof PlatformData,
  request: ReceivedRequest,
  name: string,
): Promise<{ value: unknown } | undefined> {
  const answers = { ...(await readAnswers(kind)), ...given[kind] };
  if (!Object.hasOwn(answers, name)) return undefined;
  const answer = answers[name];
  return { value: isAnswerFunction(answer) ? await answer(request) : answer };
}

async function readAnswers(kind: keyof PlatformData): Promise<Answers> {
  return JSON.parse(await readFile(new URL(`./data/${kind}.json`, import.meta.url), 'utf8'));
}

function isAnswerFunction(answer: unknown): answer is AnswerFunction {
  return typeof answer === 'function';
}
