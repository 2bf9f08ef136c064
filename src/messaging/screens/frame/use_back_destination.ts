/*
 * Asks the host for the user's role and last class, maps the role to a label key and, where that
 * key means a class, queries the class's icon. The parts arrive one after the other: first
 * neither, then the label, then the icon.
 */
import { gql } from '@apollo/client';
import { useEffect, useState } from 'react';
import { getLastAccessedClassId, getRole } from '../../../bridge/token';
import { useGqlQuery } from '../../../services/alerting_requests';
import type { TextKey } from '../../../services/texts/text_tables';

const BACK_TO_CLASS = 'backButton.class';

/**
 * Undefined is allowed as a key so that the role can be looked up before the host has answered. An
 * unlisted role gives no label.
 */
const LABEL_KEY_OF_ROLE = new Map<string | undefined, TextKey>([
  ['teacher', BACK_TO_CLASS],
  ['student', BACK_TO_CLASS],
  ['org_admin', 'backButton.dashboard'],
  ['family', 'backButton.home'],
  ['parent', 'backButton.home'],
]);

const classIconQuery = gql`
  query class($classId: ClassID!) {
    class(input: { classId: $classId }) {
      __typename
      ... on Error { debugMessage }
      ... on ClassPayload { class { iconUrl } }
    }
  }
`;

/** Where in the phone app the user came from: the key of its name, and the icon if it is a class. */
export function useBackDestination(): { labelKey?: TextKey; iconUrl?: string } {
  const [host, setHost] = useState<{ role?: string; classId?: string }>({});
  useEffect(() => {
    Promise.all([getRole(), getLastAccessedClassId()]).then(([role, classId]) =>
      setHost({ role, classId }),
    );
  }, []);

  const labelKey = LABEL_KEY_OF_ROLE.get(host.role);
  // For an org_admin or a parent the last class is ignored, so no icon is fetched.
  const classId = labelKey === BACK_TO_CLASS ? host.classId : undefined;
  const { run, data } = useGqlQuery<{ class?: { iconUrl?: string } }>({
    query: classIconQuery,
    variables: { classId },
  });
  // The query requires a class id, so it waits for one.
  useEffect(() => {
    if (classId) run();
  }, [classId, run]);

  return { labelKey, iconUrl: data?.result?.class?.iconUrl };
}
