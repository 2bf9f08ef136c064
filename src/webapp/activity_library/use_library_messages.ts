import { useEffect, useEffectEvent } from 'react';
import { useAlert } from '../../web_kit/alerts/use_alert';

interface LibraryMessage {
  action: string;
  parameters?: { promptId?: string };
}

declare global {
  interface Window {
    /** What a page of the activity library calls on its parent. */
    processPromptLibraryMessage?(message: LibraryMessage): void;
  }
}

/** Listens to the library's pages for as long as the component is mounted. */
export function useLibraryMessages(onChoosePrompt: (promptId: string) => void): void {
  const { presentAlert } = useAlert();
  const receive = useEffectEvent(({ action, parameters }: LibraryMessage) => {
    if (action !== 'viewPromptDetails') {
      return presentAlert({ title: "Sorry, that feature isn't implemented yet", message: action });
    }
    if (!parameters?.promptId) {
      throw new Error('Told to show prompt details, but not given a prompt id');
    }
    onChoosePrompt(parameters.promptId);
  });
  useEffect(() => {
    window.processPromptLibraryMessage = (message) => receive(message);
    return () => {
      delete window.processPromptLibraryMessage;
    };
  }, []);
}
