/*
 * Builds the platform's state and ties it to the live endpoint. An event in the conversations is
 * published with a function that works out what a subscription gets, by running the subscription's
 * own document against this same state.
 */
import { executeOperation } from './graphql/execute.ts';
import type { LiveEndpoint, LiveSubscription } from './live.ts';
import { PlannedFailures } from './planned_failures.ts';
import type { PlatformData } from './platform_data.ts';
import type { PlatformState } from './platform_state.ts';
import { Posts } from './posts/posts.ts';
import { RequestLog } from './request_log.ts';
import { Conversations, type MessagingEvent } from './school/conversations.ts';
import { Items } from './school/items.ts';
import { School } from './school/school.ts';
import { Uploads } from './uploads.ts';

export function createState(data: Partial<PlatformData>, live: LiveEndpoint): PlatformState {
  const school = new School();
  // The conversations get this function before the state exists, so they must not announce
  // anything while they are being constructed.
  const announce = (event: MessagingEvent) =>
    live.publish((subscription) => resultFor(subscription, event));
  const state: PlatformState = {
    data,
    log: new RequestLog(),
    failures: new PlannedFailures(),
    uploads: new Uploads(),
    school,
    conversations: new Conversations(school, announce, data.conversations),
    items: new Items(),
    posts: new Posts(),
  };

  /** Nothing, where the subscription has nothing to tell. */
  function resultFor({ credentials, ...operation }: LiveSubscription, event?: MessagingEvent) {
    const { authToken: token, classCodeStudentId: classUserId } = credentials;
    const caller = school.identify({ token, classUserId });
    const result = executeOperation(state, caller, operation, event);
    // A result such as { newMessages: null } leaves nothing to send, while errors and refusals do
    // get through.
    return result.errors || Object.values(result.data ?? {}).some(Boolean) ? result : undefined;
  }
  // Without an event, the subscription fields answer null unless they refuse, so a refusal stands
  // out.
  live.refusalOf = resultFor;
  return state;
}
