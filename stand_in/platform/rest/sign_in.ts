/*
 * Tells callers who they are and gives out tokens. Login and the creation of a teacher end in a
 * token for a person, joining by code in one for a whole class. The other endpoints describe a
 * caller who is already known: the account that signed in, the person in whose name it acts, and
 * the class of a shared device.
 */
import type { Person, School } from '../school/school.ts';
import { tokenOf } from '../school/tokens.ts';
import { classRecord, userRecord } from './records.ts';
import {
  type Endpoints,
  ERROR_CODE,
  notAllowed,
  Refusal,
  type RestCall,
  requireParameter,
  signedOut,
} from './rest_call.ts';

export const SIGN_IN_ENDPOINTS: Endpoints = {
  'GET /api/auth/auth_or_class_user_info': describeCaller,

  'GET /api/falvendo/auth': (call) => {
    const { account, person } = call.caller;
    // When a teacher's account views as a pupil, auth_user stays the teacher and switch_user is
    // the pupil.
    const isViewingAs = account && person && person !== account;
    return {
      ...describeCaller(call),
      switch_user: isViewingAs ? userRecord(call.school, person) : undefined,
    };
  },

  'GET /api/falvendo/auth/can_view_as': ({ school, caller: { account, person } }) => {
    // A class device has no account, so it counts as signed out here even when a pupil is chosen
    // on it.
    if (!account) throw signedOut();
    if (!person || person === account) throw notAllowed('You can only view as your own students.');
    return { switch_user: userRecord(school, person) };
  },

  'POST /api/auth/is_token_valid': ({ caller }) => ({
    auth_user_id: caller.account?.id,
    auth_class_id: caller.deviceClass?.id,
  }),

  'POST /api/auth/login': (call) => {
    const person = findByEmail(call.school, requireParameter(call, 'email'));
    // An unknown email and a wrong password get the same answer.
    if (!person || person.password !== requireParameter(call, 'password')) {
      throw refuseSignIn('The email or the password is not right.');
    }
    return signIn(call.school, person);
  },

  'POST /api/person/teacher/create': (call) => {
    const name = requireParameter(call, 'display_name');
    // Stored in lower case, because findByEmail lowers only the address it looks for, not the
    // stored ones.
    const email = requireParameter(call, 'email').toLowerCase();
    const password = requireParameter(call, 'password');
    if (findByEmail(call.school, email)) throw refuseSignIn('This email has an account already.');
    return signIn(call.school, call.school.addPerson('teacher', { name, email, password }));
  },

  'POST /api/auth/join_class/class_code': (call) => joinClass(call, 'class_code'),
  'POST /api/auth/join_class/qr_code': (call) => joinClass(call, 'qr_code'),
};

const refuseSignIn = (message: string) =>
  new Refusal(ERROR_CODE.BAD_REQUEST, 'Unable to sign in', message);

const findByEmail = ({ people }: School, email: string) =>
  [...people.values()].find((person) => person.email === email.toLowerCase());

const signIn = (school: School, person: Person) => ({
  user_token: tokenOf(person.id),
  person: userRecord(school, person),
});

function describeCaller({ school, caller: { account, deviceClass, person } }: RestCall) {
  if (!account && !deviceClass) throw signedOut();
  // Without an account, auth_user is the person chosen on the class device, or undefined if nobody
  // is.
  const user = account ?? person;
  return {
    auth_user: user && userRecord(school, user),
    auth_class: deviceClass && classRecord(school, deviceClass),
  };
}

function joinClass(call: RestCall, parameter: string) {
  // "ab c12" is looked up as "ABC12", so a class's code must be stored in capitals and without
  // spaces to be found.
  const given = requireParameter(call, parameter).replaceAll(' ', '').toUpperCase();
  const schoolClass = [...call.school.classes.values()].find(({ code }) => code === given);
  if (!schoolClass) throw refuseSignIn('No class has this code. Ask your teacher for a new one.');
  return { class_token: tokenOf(schoolClass.id), class: classRecord(call.school, schoolClass) };
}
