import { useEffect, useState } from 'react';

import { VeskApplication } from '@/vesk_base/vesk_application';

import { KeyboardTextEventBus } from '../../event/comments/comment_events';

/** The user's unsent comment on a case. */
export function useDraft(caseId: number) {
  const [text, setText] = useState('');
  useEffect(
    () =>
      VeskApplication.eventBus.on(KeyboardTextEventBus, event => {
        if (event.isFor(caseId)) setText(event.content);
      }),
    [caseId],
  );
  return text;
}
