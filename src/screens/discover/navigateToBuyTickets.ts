import { navigate } from '../../navigation/navigationRef';

/** The shortest way to buying a ticket. */
export const navigateToBuyTickets = (): void => navigate('DiscoverEvents');
