import { Component, type ReactNode } from 'react';
import { crashReports } from '@/platform/crashReports';

interface Props {
  children: ReactNode;
  /** Drawn in the place of what can't be drawn; `retry` tries that again. */
  fallback: (retry: () => void) => ReactNode;
}

/** Keeps a fault in one part from taking the whole application off the screen. */
export class ErrorBoundary extends Component<Props, { failed: boolean }> {
  state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  componentDidCatch(error: unknown) {
    crashReports.error(error);
  }

  render() {
    const retry = () => this.setState({ failed: false });
    return this.state.failed ? this.props.fallback(retry) : this.props.children;
  }
}
