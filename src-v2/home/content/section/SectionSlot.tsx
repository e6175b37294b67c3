import { Component, type ReactNode } from 'react';
import { logger } from '@/app/log/logger';
import { SlidesOpen } from './SlidesOpen';

/** Hides a section that fails to load or to render. The next visit to the home screen tries again. */
export class HidingBoundary extends Component<
  { name: string; onFailure?: () => void; children: ReactNode },
  { hasFailed: boolean }
> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: Error) {
    logger.error(`[Home] The section ${this.props.name} is left out:`, error);
    this.props.onFailure?.();
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}

/** The place of a section on the home screen. It takes no room until the section has something to show. */
export const SectionSlot = ({ name, children }: { name: string; children: ReactNode }) => (
  <HidingBoundary name={name}>
    <SlidesOpen>{children}</SlidesOpen>
  </HidingBoundary>
);
