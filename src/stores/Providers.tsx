import type { ComponentType, ReactNode } from 'react';

export type Provider = ComponentType<{ children: ReactNode }>;

/** Nests providers, the first one outermost, so that each can use those before it. */
export const Providers = ({ of, children }: { of: Provider[]; children: ReactNode }) =>
  of.reduceRight((inner, Outer) => <Outer>{inner}</Outer>, children);
