import {
  createContext,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
  type ComponentRef,
  type ReactNode,
  type RefObject,
} from 'react';
import type { View } from 'react-native';

import {
  isHomeStep,
  markTutorialCompleted,
  markTutorialOffered,
  TUTORIAL_STEPS,
  type TutorialStepId,
} from '../services/home/tutorial';

export type ViewHandle = RefObject<ComponentRef<typeof View> | null>;

/** A target's layout often changes several times in a row. */
const REMEASURE_DEBOUNCE_MS = 80;

interface TutorialState {
  isActive: boolean;
  currentStepIndex: number;
  /** True once the home screen has scrolled the step's target into view. */
  isHomeScrollReady: boolean;
  /** Incremented to have the targets measured again. */
  remeasureVersion: number;
}

const IDLE: TutorialState = {
  isActive: false,
  currentStepIndex: 0,
  isHomeScrollReady: true,
  remeasureVersion: 0,
};

function createTutorialActions(publish: (state: TutorialState) => void) {
  let state = IDLE;
  const change = (changes: Partial<TutorialState>) => publish((state = { ...state, ...changes }));

  const targets = new Map<TutorialStepId, ViewHandle>();
  let remeasureTimer: ReturnType<typeof setTimeout> | undefined;
  let scrollHomeToTop: (() => void) | undefined;
  let isScrollToTopPending = false;

  function flushHomeScrollToTop() {
    if (!isScrollToTopPending || !scrollHomeToTop) return;
    isScrollToTopPending = false;
    scrollHomeToTop();
  }

  function stopTutorial() {
    isScrollToTopPending = true;
    change({ isActive: false, isHomeScrollReady: true });
    return markTutorialCompleted();
  }

  return {
    getTargetRef: (stepId: TutorialStepId) => targets.get(stepId),
    registerTargetRef: (stepId: TutorialStepId, handle: ViewHandle) => {
      targets.set(stepId, handle);
    },
    unregisterTargetRef: (stepId: TutorialStepId) => {
      targets.delete(stepId);
    },

    /** Only acts during a step on the home screen, the only one whose targets move. */
    requestRemeasure: () => {
      if (!state.isActive || !isHomeStep(state.currentStepIndex)) return;
      clearTimeout(remeasureTimer);
      remeasureTimer = setTimeout(
        () => change({ remeasureVersion: state.remeasureVersion + 1 }),
        REMEASURE_DEBOUNCE_MS,
      );
    },
    cancelRemeasure: () => clearTimeout(remeasureTimer),

    markHomeScrollReady: () => change({ isHomeScrollReady: true }),
    resetHomeScrollReady: () => change({ isHomeScrollReady: false }),

    registerHomeScrollToTop: (scroll: () => void) => {
      scrollHomeToTop = scroll;
      flushHomeScrollToTop();
    },
    unregisterHomeScrollToTop: () => {
      scrollHomeToTop = undefined;
    },
    flushHomeScrollToTop,

    /** Starts at the first step, even if the tutorial was seen before. */
    startTutorial: () => {
      void markTutorialOffered();
      change({ isActive: true, currentStepIndex: 0, isHomeScrollReady: false });
    },
    nextStep: () => {
      const next = state.currentStepIndex + 1;
      if (next === TUTORIAL_STEPS.length) void stopTutorial();
      else change({ currentStepIndex: next, isHomeScrollReady: !isHomeStep(next) });
    },
    stopTutorial,
  };
}

type TutorialActions = ReturnType<typeof createTutorialActions>;

export interface TutorialContextValue extends TutorialState, TutorialActions {
  currentStepId: TutorialStepId;
  totalSteps: number;
}

const TutorialContext = createContext<TutorialContextValue | null>(null);
/**
 * A context of its own, whose value never changes, so that the targets don't re-render with each
 * step.
 */
const ActionsContext = createContext<TutorialActions | null>(null);

/** Holds the current step of the tutorial, and the views that its steps point at. */
export function TutorialProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState(IDLE);
  const [actions] = useState(() => createTutorialActions(setState));
  useEffect(() => actions.cancelRemeasure, [actions]);

  const value = useMemo(
    () => ({
      ...state,
      ...actions,
      currentStepId: TUTORIAL_STEPS[state.currentStepIndex] ?? TUTORIAL_STEPS[0],
      totalSteps: TUTORIAL_STEPS.length,
    }),
    [state, actions],
  );
  return (
    <ActionsContext value={actions}>
      <TutorialContext value={value}>{children}</TutorialContext>
    </ActionsContext>
  );
}

function provided<T>(value: T | null): T {
  if (value === null) throw new Error('useTutorial must be used within TutorialProvider');
  return value;
}

export const useTutorial = (): TutorialContextValue => provided(useContext(TutorialContext));

/** Returns the props for a view that a step points at. Without a `stepId` they have no effect. */
export function useTutorialTargetRef(stepId: TutorialStepId | undefined) {
  const actions = provided(useContext(ActionsContext));
  const ref: ViewHandle = useRef(null);

  useEffect(() => {
    if (stepId === undefined) return;
    actions.registerTargetRef(stepId, ref);
    return () => actions.unregisterTargetRef(stepId);
  }, [actions, stepId]);

  // Android removes views that only affect the layout, and then they can't be measured.
  return { ref, onLayout: actions.requestRemeasure, collapsable: false };
}
