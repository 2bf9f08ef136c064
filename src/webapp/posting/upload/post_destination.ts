interface Destination {
  /** The post that is edited. A new post has none. */
  editPostId?: string;
  /** The activity that the post answers, or the post that it comments on. */
  inResponseToPostId?: string;
}

export interface ClassDestination extends Destination {
  destinationType: 'class';
  classId: string;
}

/** Where an answer to an activity goes if the activity belongs to no class. */
export interface ActivityDestination extends Destination {
  destinationType: 'activity';
  inResponseToPostId: string;
}

/** Where a post goes. */
export type PostDestination = ClassDestination | ActivityDestination;

export type DestinationType = PostDestination['destinationType'];

/** @public */
export const isClassDestination = (destination: PostDestination): destination is ClassDestination =>
  destination.destinationType === 'class';

export const classIdOf = (destination: PostDestination): string | undefined =>
  isClassDestination(destination) ? destination.classId : undefined;
