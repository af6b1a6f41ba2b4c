import type { Role } from 'react-native';

export const optionListRole = 'listbox' as Role;
