import type { CanvasItem, PromptInfo } from '../../creative_tools/screen/canvas_item';
import { loadedPagesOf, type PostRecord } from '../posts/post_record';
import { PostType } from '../session/shared_enums';
import type { DestinationType, PostDestination } from './upload/post_destination';
import type { PostUploadData } from './upload/post_uploader';

export interface CreativeToolsProps {
  /** The post to edit, with the canvas of every page. Without one a new post is made. */
  post?: PostRecord;
  postType: PostType;
  /** "class" needs `classId`, "activity" needs `inResponseToPost`. */
  destinationType: DestinationType;
  classId?: string;
  inResponseToPost?: PostRecord;
  /** Gets the pages, once their files are in storage, and then nothing is saved. */
  onReadyToUploadPost?(uploadData: PostUploadData): void;
  /** Where the tool's exit leads, if not simply to the screen before. */
  onExit?(): void;
}

export function destinationOf(props: CreativeToolsProps): PostDestination {
  const { destinationType, classId } = props;
  const editPostId = props.post?.post_id;
  const inResponseToPostId = props.inResponseToPost?.post_id;
  if (destinationType === 'class') {
    if (classId) return { destinationType, classId, editPostId, inResponseToPostId };
    throw new Error(
      'CreativeTools component with a `class` destination must have a classId available. Make sure the class is available in the URL or the component is wrapped in a ClassPicker.',
    );
  }
  if (inResponseToPostId) return { destinationType, editPostId, inResponseToPostId };
  throw new Error(
    'CreativeTools component with an `activity` destination must have an inResponseToPost available. ',
  );
}

export const answeredActivityOf = ({ inResponseToPost: answered }: CreativeToolsProps) =>
  answered?.post_type === PostType.ACTIVITY ? answered : undefined;

export function toCanvasItem(post?: PostRecord): CanvasItem | undefined {
  return post && { item_id: post.post_id, pages: post.main_content?.pages as CanvasItem['pages'] };
}

/** The instructions that the creative tool shows. An activity without pages has none. */
export function toPrompt(activity?: PostRecord): PromptInfo | undefined {
  const [firstPage] = loadedPagesOf(activity?.main_content);
  if (!activity || !firstPage) return undefined;
  return {
    prompt_id: activity.post_id,
    preview_item: {
      name: activity.main_content?.name,
      versioned_asset_base_url: firstPage.composite_image_url,
    },
  };
}
