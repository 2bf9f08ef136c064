import { fieldsOf } from '../../../basics/outside_values';
import type {
  FileUploadMap,
  PageUpdate,
  UploadData,
} from '../../../creative_tools/screen/saving/upload_records';
import { ApiError, ClientNetworkError, ClientRequestError } from '../../../services/rest/api_error';
import { post } from '../../../services/rest/rest_client';
import type { PostRecord } from '../../posts/post_record';
import { readPost } from '../../posts/read_post';
import type { PostType } from '../../session/shared_enums';
import { type AssetUploadConfig, AssetUploadController } from './asset_upload_controller';
import { assetsOf, isLocalAddress, withoutAddresses } from './page_assets';
import { uploadPages } from './page_uploads';
import { classIdOf } from './post_destination';

/** The pages of a post, and the text of a comment or an announcement. */
export type PostUploadData = Pick<UploadData, 'sortedPageIds' | 'pages'> & { text?: string };

export interface PostUploaderConfig extends AssetUploadConfig {
  /** Gets the ids of the files that are in storage. */
  onGetPostUploadData?(
    fileUploadMap: FileUploadMap,
  ): Promise<PostUploadData | undefined> | PostUploadData | undefined;
}

export interface PostUploadOptions {
  postType: PostType;
  /** Who may see the post. A comment has none. */
  scopes?: string[];
  /** The post that is edited, where it isn't the destination's. */
  postId?: string;
  /** Asked once all files are in storage. A no fails the upload. */
  maySave?(): boolean;
}

/** In percent. */
const PROGRESS = { STARTED: 0, ASSETS_STORED: 33, PAGES_STORED: 67, SAVED: 100 };

const changedPagesOf = ({ pages }: PostUploadData) =>
  Object.entries(pages).filter((entry): entry is [string, PageUpdate] => {
    return entry[1].action === 'update';
  });

/**
 * Saves a post, but only once every file that it refers to is in storage. Whatever fails rejects with
 * an `ApiError` and changes nothing, so the same call can be made again.
 */
export class PostUploader {
  config: PostUploaderConfig;
  readonly assetUploadController: AssetUploadController;

  constructor(config: PostUploaderConfig) {
    console.log('Creating new post uploader');
    this.config = config;
    this.assetUploadController = new AssetUploadController(config);
  }

  setConfig(config: PostUploaderConfig): void {
    this.config = config;
    this.assetUploadController.config = config;
  }

  /** Waits for the assets in progress, and sends again those that a page uses and storage lacks. */
  generateUploadData(): Promise<PostUploadData> {
    return this.#generateUploadData().catch(throwAsApiError);
  }

  /** Resolves with the saved post, if the server's answer holds it. */
  startUpload(
    options: PostUploadOptions,
    uploadData?: PostUploadData,
    onProgress: (percent: number) => void = () => {},
  ): Promise<PostRecord | undefined> {
    return this.#upload(options, uploadData, onProgress).catch(throwAsApiError);
  }

  async #generateUploadData(): Promise<PostUploadData> {
    const data = await this.#askForUploadData();
    const missing = this.#missingAssetsOf(data);
    if (missing.length === 0) return data;

    await Promise.all(missing.map((address) => this.assetUploadController.sendAgain(address)));
    const completed = await this.#askForUploadData();
    if (this.#missingAssetsOf(completed).length > 0) {
      throw new ClientNetworkError(new Error('A file of the post did not reach storage'));
    }
    return completed;
  }

  async #askForUploadData(): Promise<PostUploadData> {
    await this.assetUploadController.whenSettled();
    const stored = Object.entries(this.assetUploadController.getUploadResultSignedURLs());
    const storageIds = Object.fromEntries(stored.map(([address, { s3id }]) => [address, s3id]));
    const data = await this.config.onGetPostUploadData?.(storageIds);
    if (!data) throw new Error('Failed to generate post upload data for upload');
    return data;
  }

  #missingAssetsOf(data: PostUploadData): string[] {
    const missing = changedPagesOf(data)
      .flatMap(([, page]) => assetsOf(page))
      .filter(
        ({ address, storageId }) =>
          this.assetUploadController.hasFailed(address) || (!storageId && isLocalAddress(address)),
      );
    return [...new Set(missing.map(({ address }) => address))];
  }

  async #upload(
    { postType, scopes, postId, maySave = () => true }: PostUploadOptions,
    given: PostUploadData | undefined,
    onProgress: (percent: number) => void,
  ): Promise<PostRecord | undefined> {
    onProgress(PROGRESS.STARTED);
    const data = given ?? (await this.#generateUploadData());
    onProgress(PROGRESS.ASSETS_STORED);

    const { destination } = this.config;
    const isEdit = destination.editPostId !== undefined;
    const descriptions = await uploadPages(
      changedPagesOf(data).map(([pageId, page]) => [
        pageId,
        { ...page, fabricData: page.fabricData && withoutAddresses(page.fabricData, isEdit) },
      ]),
    );
    onProgress(PROGRESS.PAGES_STORED);
    if (!maySave()) throw new Error('The post may no longer be saved');

    const body = JSON.stringify({
      post_type: postType,
      content: {
        sorted_page_ids: data.sortedPageIds,
        // The server drops the pages that are not in the order, and expects this list to be empty.
        removed_page_ids: [],
        text: data.text,
        updated_page_description_keyed_by_page_id: descriptions,
      },
      post_id: postId ?? destination.editPostId,
      in_response_to_post_id: destination.inResponseToPostId,
      scopes,
      class_id: classIdOf(destination),
    });
    const { result, error } = await post<unknown>('/api/falvendo/post/save', { body });
    if (error) throw error;
    onProgress(PROGRESS.SAVED);
    return readPost(fieldsOf(result).post);
  }
}

/** Only an `ApiError` has the texts and the Retry of an alert. */
function throwAsApiError(failure: unknown): never {
  throw failure instanceof ApiError ? failure : new ClientRequestError(failure);
}
