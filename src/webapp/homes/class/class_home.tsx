import { useEffect } from 'react';
import { trackScreen } from '../../../services/analytics/tracking';
import { useClassId } from '../../frame/use_class_id';
import { useAuth } from '../../session/auth/use_auth';
import { Redirect } from '../../session/routes/router';
import { StudentClassHome } from './student_class_home';
import { TeacherClassHome } from './teacher_class_home';

/** The posts of the class that the route names. Only its teachers and pupils have such a class. */
export const ClassHome = trackScreen('classHome')(function ClassHome() {
  const classId = useClassId();
  const [{ role }, { loadClassInfo }] = useAuth();
  useEffect(() => {
    if (classId) loadClassInfo(classId).catch(console.error);
  }, [classId, loadClassInfo]);

  if (!classId) return <Redirect to="/" />;
  if (role === 'teacher') return <TeacherClassHome key={classId} />;
  return role === 'student' && <StudentClassHome key={classId} />;
});
