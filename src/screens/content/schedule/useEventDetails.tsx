import { useCallback, useState } from 'react';

import type { ScheduleItem } from '../../../services/content/programme/schedule';
import { EventDetailsModal } from './EventDetailsModal';

/**
 * The state of the details dialog over a list. It keeps its entry while it closes, even if the
 * entry has left the list.
 */
export function useEventDetails() {
  const [{ item, visible }, setDetails] = useState<{ item?: ScheduleItem; visible: boolean }>({
    visible: false,
  });
  return {
    openDetails: useCallback(
      (chosen: ScheduleItem) => setDetails({ item: chosen, visible: true }),
      [],
    ),
    details: (
      <EventDetailsModal
        visible={visible}
        item={item}
        onClose={() => setDetails({ item, visible: false })}
      />
    ),
  };
}
