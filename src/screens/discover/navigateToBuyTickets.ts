import { navigate } from '../../routing/navigationRef';

/** The shortest way to buying a ticket. */
export const navigateToBuyTickets = (): void => navigate('DiscoverEvents');
