/** The people and classes of the REST API, by the server's names. */

export interface ObjectList<Item> {
  objects: Item[];
}

export interface PersonRecord {
  person_id: string;
  display_name?: string;
  profile_photo_url?: string;
  email?: string;
  /** The one-time hints that the person has dismissed. */
  seen_feature_nux?: string[];
  teaches?: ObjectList<ClassRecord>;
  attends?: ObjectList<ClassRecord>;
  /** The classes that the person reaches as a family member. */
  access_to_classes?: ObjectList<ClassRecord>;
  teaches_ids?: string[];
  archived_teaches_ids?: string[];
  attends_ids?: string[];
  archived_attends_ids?: string[];
  access_to_classes_ids?: string[];
  children_ids?: string[];
  org_admin_org_ids?: string[];
  org_teaches_orgs_ids?: string[];
  org_family_org_ids?: string[];
  student_active_org_ids?: string[];
}

export interface ClassRecord {
  class_id: string;
  name?: string;
  /** A value of `GradeLevel`. */
  grade_level?: string;
  icon_url?: string;
  theme?: { color?: string };
  /** A value of `StudentSignInMode`. */
  student_sign_in_mode?: string;
  students?: ObjectList<PersonRecord>;
  teachers?: ObjectList<PersonRecord>;
}

/** The post that a temporary activity user answers. */
export interface ActivityRecord {
  post_id: string;
  short_code?: string;
  class_id?: string;
}
