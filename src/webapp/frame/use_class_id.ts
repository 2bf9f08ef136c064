import { useAuth, useClasses } from '../session/auth/use_auth';
import { useParams, useQueryParam } from '../session/routes/router';

/**
 * The class that a screen is about: that of a class sign-in, else the route's, else the query's.
 * Unless `validate` is off, it is one of the person's own.
 */
export function useClassId({ validate = true } = {}): string | undefined {
  const [{ authClass }] = useAuth();
  const classes = useClasses();
  const params = useParams();
  const queryClassId = useQueryParam('class');
  const classId = authClass?.class_id || params.classId || queryClassId;
  return !validate || classes.some(({ class_id }) => class_id === classId) ? classId : undefined;
}
