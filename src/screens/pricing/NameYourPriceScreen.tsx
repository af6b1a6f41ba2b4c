import { PlaceholderScreen } from '../PlaceholderScreen';

/** The wallet's tab of name-your-price sessions. */
export const NameYourPriceScreen = () => <PlaceholderScreen />;
