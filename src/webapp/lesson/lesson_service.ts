import { ServiceSettings } from '../../bridge/service_settings';
import { ApiError } from '../../services/rest/api_error';

export interface LessonAsset {
  fields?: { title?: string; file?: { url?: string; contentType?: string } };
}

export interface RichTextNode {
  nodeType: string;
  content?: RichTextNode[];
  /** Of a text. */
  value?: string;
  marks?: { type: string }[];
  /** Where a link leads, or what an embedded block shows. */
  data?: { uri?: string; target?: LessonAsset };
}

export interface Lesson {
  title?: string;
  subtitle?: string;
  heroImage?: LessonAsset;
  /** The text of the buttons that try the lesson. */
  saveLessonCTA?: string;
  body?: RichTextNode;
  estimatedTime?: string;
  standards?: string[];
  gradeLevels?: string[];
  /** The activity that a teacher gets a copy of. */
  primaryPromptId?: string;
}

/** Reads one entry of the hosted lesson service. It gets its own token, and never the user's. */
export async function readLesson(lessonId: string, locale?: string): Promise<Lesson | undefined> {
  const { lessonsAddress, lessonsSpace, lessonsToken } = ServiceSettings;
  const query = locale ? `?${new URLSearchParams({ locale })}` : '';
  const response = await fetch(
    `${lessonsAddress}/spaces/${lessonsSpace}/entries/${encodeURIComponent(lessonId)}${query}`,
    { headers: { Authorization: `Bearer ${lessonsToken}` } },
  );
  if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
  const entry: { fields?: Lesson } | null = await response.json();
  return entry?.fields;
}

export class LessonLoadError extends ApiError {
  constructor(uiTitle: string, uiMessage: string) {
    super(JSON.stringify({ error_title: uiTitle, error_message: uiMessage }), {
      code: -1,
      suggestedAction: 'retry',
      uiTitle,
      uiMessage,
    });
  }
}
