/** The visitor that every sandbox knows, for the buttons that stand in for missing screens. */
export const SANDBOX_VISITOR = { email: 'mei@festival.example', password: 'Lantern-88' } as const;
