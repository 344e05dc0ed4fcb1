import { Component, type ReactNode } from 'react';
import { crashReports } from '@/platform/crashReports';

interface Props {
  children: ReactNode;
  /** Drawn in the place of what can't be drawn; `retry` tries that again. */
  fallback: (retry: () => void) => ReactNode;
  /** What is drawn: something else is tried anew. */
  of?: unknown;
}

interface State {
  failed: boolean;
  of?: unknown;
}

/** Keeps a fault in one part from taking the whole application off the screen. */
export class ErrorBoundary extends Component<Props, State> {
  state: State = { failed: false, of: this.props.of };

  static getDerivedStateFromError = () => ({ failed: true });

  static getDerivedStateFromProps = ({ of }: Props, state: State) =>
    of === state.of ? null : { failed: false, of };

  componentDidCatch(error: unknown) {
    crashReports.error(error);
  }

  render() {
    const retry = () => this.setState({ failed: false });
    return this.state.failed ? this.props.fallback(retry) : this.props.children;
  }
}
