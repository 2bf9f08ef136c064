/*
 * Reads a lesson on mount and again when its id, the locale or the interface language changes. The
 * last lesson that arrived stays in the state during a later read, and also if that read fails or
 * finds no fields.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { useAlert } from '../../web_kit/alerts/use_alert';
import { type Lesson, LessonLoadError, readLesson } from './lesson_service';

/** Nothing until a read has succeeded. A failure is shown, and can be tried again. */
export function useLesson(lessonId: string, locale?: string): Lesson | undefined {
  const { t, i18n } = useTranslation('common');
  const { presentApiError } = useAlert();
  const [lesson, setLesson] = useState<Lesson>();

  const showFailure = useEffectEvent(({ message }: Error, retry: () => void) => {
    const texts = [t('genericErrorTitle'), t('genericErrorMessage', { error: message })] as const;
    presentApiError('pageLoad', new LessonLoadError(...texts), retry);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another language reads the lesson again.
  useEffect(() => {
    // The cleanup clears this, so a slow answer for an earlier lesson can neither replace the
    // newer one nor raise an alert.
    let isCurrent = true;
    const read = () =>
      readLesson(lessonId, locale).then(
        (found) => isCurrent && found && setLesson(found),
        (failure) => isCurrent && showFailure(failure, read),
      );
    read();
    return () => {
      isCurrent = false;
    };
  }, [lessonId, locale, i18n.language]);
  return lesson;
}
