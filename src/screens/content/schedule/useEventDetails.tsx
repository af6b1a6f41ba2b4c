import { useCallback, useState } from 'react';

import type { ScheduleItem } from '../../../services/content/programme/schedule';
import { EventDetailsModal } from './EventDetailsModal';

/** The details over a list of cards. They keep their entry while they close, or it leaves the list. */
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
