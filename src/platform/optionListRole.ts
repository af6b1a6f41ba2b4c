import type { Role } from 'react-native';

/** The role of a picker's list of options. React Native has no "listbox" on a phone. */
export const optionListRole: Role = 'list';
