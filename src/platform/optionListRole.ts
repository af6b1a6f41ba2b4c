import type { Role } from 'react-native';

/** Of the list that a picker opens. A phone knows no "listbox". */
export const optionListRole: Role = 'list';
