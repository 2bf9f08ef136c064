import { type PropsWithChildren, useState } from 'react';
import { camelCase, camelCaseObjectKeys } from './camel_case';
import { createSharedValue, createWrapper } from './shared_value';

/** The flags by their camel-cased names. One that is not set is absent. */
export interface FeatureFlags {
  allowCanvasInteractionBehindPens?: boolean;
  /** "respectItem", "editable" or another text. */
  canvasAspectRatioBehavior?: string;
  canvasCustomAltText?: boolean;
  canvasKeyboardNavigation?: boolean;
  enableLockSize?: boolean;
  enableMirrorcamButton?: boolean;
  enablePerChangeFrameCapture?: boolean;
  enableToolKeyboardShortcuts?: boolean;
  maxAudioObjectsPerPage?: number;
  /** In seconds. */
  maxAudioRecordingDuration?: number;
  maxPagesCreativeTools?: number;
  /** In seconds. */
  maxVideoRecordingDuration?: number;
  /** In bytes. */
  maxVideoSizeCreativeTools?: number;
  preventStudentsDeletingActivityPages?: boolean;
  unexpectedCanvasResizingBugFixes?: boolean;
  useV8CodecForWebVideos?: boolean;
  /** "edit", "view" or another text. */
  videoCaptionsMode?: string;
  /** In seconds. */
  videoUploadPosterTimestamp?: number;
  [name: string]: unknown;
}

const flags = createSharedValue<FeatureFlags | undefined>(undefined);

/**
 * Takes the flags, by the names that the server gives them, once: a later map is not applied, so
 * that no screen changes its rules while it is in use.
 */
export function FeatureFlagsContainer({
  featureFlags,
  children,
}: PropsWithChildren<{ featureFlags?: Record<string, unknown> }>) {
  const [first] = useState(() => featureFlags && camelCaseObjectKeys(featureFlags));
  flags.useSharing(first);
  return children;
}

type CamelCased<Name extends string> = Name extends `${infer First}-${infer Rest}`
  ? `${First}${Capitalize<CamelCased<Rest>>}`
  : Name;

/** Finds a flag by the server's name ("disable-link-tool") or the camel-cased one. */
export function useFeatureFlag<Name extends string>(flagName?: Name) {
  const current = flags.useValue();
  const value = flagName ? current?.[camelCase(flagName)] : undefined;
  return value as FeatureFlags[CamelCased<Name>];
}

export const WithFeatureFlags = createWrapper('WithFeatureFlags', 'featureFlags', flags.useValue);
