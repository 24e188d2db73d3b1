import { Children, Component, type ReactNode } from 'react';
import { reportCaught } from '@/platform/crashReports';
import { onForeground } from '@/platform/lifecycle';

interface CardBoundaryProps {
  children: ReactNode;
  /** Stands there while the content is broken; without it the content is just gone. */
  fallback?: (retry: () => void) => ReactNode;
}

/** What breaks in a card takes away that card alone, until the user comes back to the app. */
export class CardBoundary extends Component<CardBoundaryProps, { isBroken: boolean }> {
  state = { isBroken: false };
  stopWatching?: () => void;

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  componentDidCatch(error: unknown) {
    reportCaught(error);
  }

  componentDidMount() {
    this.stopWatching = onForeground(this.retry);
  }

  componentWillUnmount() {
    this.stopWatching?.();
  }

  retry = () => {
    if (this.state.isBroken) this.setState({ isBroken: false });
  };

  render() {
    if (!this.state.isBroken) return this.props.children;
    return this.props.fallback?.(this.retry) ?? null;
  }
}

/** Each child in a boundary of its own. */
export function EachAlone({ children }: { children: ReactNode }) {
  return Children.map(children, (child) => child && <CardBoundary>{child}</CardBoundary>);
}
