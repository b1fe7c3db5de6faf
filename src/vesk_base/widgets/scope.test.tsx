/*
 * Checks the order in which nested views and view models are set up and torn down, and what is
 * shown while a model is busy. The first two tests append to a shared log from views, models and
 * callbacks, and compare it as a whole, so that an extra, missing or misplaced call fails them.
 */
import { render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';

import { ViewStateModel } from '../view_model/view_state_model';
import { BaseState } from './base_state';
import { ProviderWidget } from './provider_widget';

class Model extends ViewStateModel {
  constructor(readonly name: string) {
    super();
  }
  override dispose() {
    log.push(`dispose ${this.name}`);
    super.dispose();
  }
}

let log: string[] = [];
// A fresh array for each test, as the comparisons cover the whole log.
beforeEach(() => (log = []));

class View extends BaseState<{ name: string; children?: React.ReactNode }> {
  override initState() {
    log.push(`start ${this.props.name}`);
  }
  override dispose() {
    super.dispose();
    log.push(`end ${this.props.name}`);
  }
  override render() {
    return this.props.children;
  }
}

test('sets up parents before their children, and disposes children before their parents', () => {
  const { unmount } = render(
    <View name="page">
      <ProviderWidget
        model={new Model('model')}
        onModelReady={() => log.push('ready')}
        builder={() => <View name="row" />}
      />
    </View>,
  );
  unmount();
  // React runs the effects of a child before those of its parent, so 'start row' would come first
  // if the views did not wait for each other.
  expect(log).toEqual(['start page', 'ready', 'start row', 'end row', 'dispose model', 'end page']);
});

test('keeps an inner model while an outer one is busy, but disposes it if its view does not return', async () => {
  const factory = {
    fetchBusyStatusWidget: () => <Text>busy</Text>,
    fetchEmptyStatusWidget: () => null,
    fetchErrorStatusWidget: () => null,
    fetchNetExceptionStatusWidget: () => null,
  };
  const outer = new Model('outer');
  const inner = new Model('inner');
  // A plain variable, so changing it renders nothing. The builder reads it when the outer provider
  // next renders.
  let showInner = true;
  render(
    <ProviderWidget
      model={outer}
      pageStatusFactory={factory}
      builder={() =>
        showInner && (
          <ProviderWidget
            model={inner}
            onModelReady={() => log.push('ready')}
            builder={it => <Text>{it.name} content</Text>}
          />
        )
      }
    />,
  );
  outer.setBusy();
  await screen.findByText('busy');
  outer.setIdle();
  await screen.findByText('inner content');
  // A single 'ready' and no 'dispose inner': the inner model outlived the time in which the busy
  // text replaced its view.
  expect(log).toEqual(['ready']);

  outer.setBusy();
  showInner = false;
  outer.setIdle();
  // The disposal may follow after `setIdle` has returned, hence the wait.
  await waitFor(() => expect(log).toEqual(['ready', 'dispose inner']));
});

test('hides the content even if the status factory returns no view', async () => {
  const nothing = () => null;
  const factory = {
    fetchBusyStatusWidget: nothing,
    fetchEmptyStatusWidget: nothing,
    fetchErrorStatusWidget: nothing,
    fetchNetExceptionStatusWidget: nothing,
  };
  const model = new Model('model');
  const builder = jest.fn(() => <Text>rows</Text>);
  render(
    <ProviderWidget
      model={model}
      onModelReady={it => it.setBusy()}
      pageStatusFactory={factory}
      builder={builder}
    />,
  );
  // The model becomes busy in `onModelReady`, so the builder must not run even once before that. A
  // null from the factory must not count as a reason to show the content either.
  expect(builder).not.toHaveBeenCalled();
  model.setIdle();
  await screen.findByText('rows');
});
