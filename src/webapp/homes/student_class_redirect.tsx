import { ClassLinks } from '../frame/class_links';
import { useAuth } from '../session/auth/use_auth';
import { classPath } from '../session/routes/class_path';
import { Redirect } from '../session/routes/router';

/** A device that is signed in as a class goes there. A pupil with an account picks one. */
export function StudentClassRedirect() {
  const [{ authClass }] = useAuth();
  if (authClass) return <Redirect to={classPath(authClass.class_id)} />;
  return <ClassLinks pathOf={classPath} />;
}
