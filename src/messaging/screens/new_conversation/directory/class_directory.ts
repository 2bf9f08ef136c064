/** The classes that a person may write to. The first load that succeeds serves until they leave. */

import type { Action } from 'react-sweet-state';
import {
  createGqlHook,
  createGqlStore,
  type GqlState,
  requireGqlPost,
} from '../../../../services/graphql/create_gql_store';
import type { RequestState } from '../../../../services/request_state';
import { NOT_LOADING } from '../../../../services/request_state';
import type { PersonRecord } from '../../../../webapp/session/auth/records';
import type { ClassFilter } from '../../../core/drafts/new_conversation_recipients';
import { readPayload } from '../../../core/graphql/read_payload';
import { batchAliasOf, buildBatchQuery } from '../../people/batch_query';

/**
 * Extends GqlState, from which requireGqlPost draws the function that sends the query.
 */
interface DirectoryState extends GqlState {
  requestState: RequestState;
  /**
   * Stays undefined until a load succeeds. An empty array counts as loaded, so it is not asked for
   * again.
   */
  allClasses?: ClassFilter[];
}

type Thunk<Result = void> = Action<DirectoryState, void, Result>;

/** The payloads by alias. One that the server refuses has no `org`. */
type OrganizationsAnswer = Record<
  string,
  { org?: { classesConnection?: { classes?: ClassFilter[] } } }
>;

const STORE_NAME = 'conversationClassDirectory';

/**
 * `allClasses` is named although it is undefined: setState merges, so a reset that left it out
 * would keep the old list.
 */
const initialState: DirectoryState = { requestState: NOT_LOADING, allClasses: undefined };

/**
 * The literal goes into the query as it is, without added quotes, so it must already be valid
 * GraphQL.
 */
const organizationField = (idLiteral: string) => `
  organization(input: { orgId: ${idLiteral} }) {
    __typename
    ... on NotAllowed { debugMessage }
    ... on OrganizationPayload {
      org {
        id
        name
        classesConnection(page: { first: 1000 }) { classes { id className gradeLevel iconUrl } }
      }
    }
  }`;

/** @public */
export const buildOrganizationsQuery = (orgIds: string[]) =>
  buildBatchQuery(orgIds, organizationField, []);

/**
 * Brings the snake_case class records of the session into the shape the server's answer has. A
 * person without `teaches` gets an empty list.
 */
const taughtClassesOf = ({ teaches }: PersonRecord): ClassFilter[] =>
  (teaches?.objects ?? []).map(({ class_id, name, grade_level, icon_url }) =>
    readPayload({ id: class_id, className: name, gradeLevel: grade_level, iconUrl: icon_url }),
  );

const loadClassDirectory =
  (user: PersonRecord): Thunk<Promise<void>> =>
  async ({ getState, setState }) => {
    const { requestState, allClasses } = getState();
    // A call during a load does nothing; the running one will fill the store for both.
    if (requestState.isLoading) return;
    const succeed = (classes: ClassFilter[]) =>
      setState({ allClasses: classes, requestState: NOT_LOADING });
    const orgIds = user.org_admin_org_ids ?? [];
    // No request is needed when the list is there already, or when the person administers no
    // organization: then the taught classes are the whole directory.
    if (allClasses || orgIds.length === 0) return succeed(allClasses ?? taughtClassesOf(user));
    const gqlPost = requireGqlPost(getState(), STORE_NAME);

    // This very object marks the request. forgetClasses puts another in its place, so the
    // comparison after the await fails and a late answer is dropped.
    const loading = { isLoading: true };
    setState({ requestState: loading });
    const query = buildOrganizationsQuery(orgIds);
    const { result, error } = await gqlPost<OrganizationsAnswer>({ query, variables: {} }, true);
    // The person who asked has left since.
    if (getState().requestState !== loading) return;
    // `allClasses` stays undefined here, so a later call asks again.
    if (error) return setState({ requestState: { isLoading: false, error } });
    // The lists are joined in the order of `orgIds`. If the first of two is refused and the second
    // has 3 classes, the result is those 3.
    succeed(
      orgIds.flatMap(
        (id) => readPayload(result[batchAliasOf(id)])?.org?.classesConnection?.classes ?? [],
      ),
    );
  };

const forgetClasses =
  (_role?: string): Thunk =>
  ({ setState }) =>
    setState(initialState);

const conversationClassDirectory = createGqlStore({
  name: STORE_NAME,
  initialState,
  actions: { loadClassDirectory, clearUserData: forgetClasses, clearRoleData: forgetClasses },
});

export const useConversationClassDirectory = createGqlHook(conversationClassDirectory);
