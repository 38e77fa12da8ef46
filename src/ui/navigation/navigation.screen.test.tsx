/*
 * Opens and closes routes in a browser and checks what becomes of the stack, the focus and the
 * snack bars. Small components show their state as text or report it, so that a test can tell
 * whether a page was kept, refused a press or arrived. Each test renders a first page and disposes
 * its container at the end; between the two, direct calls on the navigator mix with clicks, keys
 * and touches. A closed route stops counting as open at once but may stay in entries until its
 * transition is over, so some checks are immediate and others poll.
 */
import { useEffect, useState } from 'react';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { renderPage } from '../../../dev/testing/render';
import { override } from '../../core/state/provider';
import { currentPhoneSettingsProvider, defaultPhoneSettings } from '../../platform/phone-settings';
import {
  rootNavigatorProvider,
  useBackGuard,
  useHistoryEntry,
  useNavigator,
  useRoute,
} from './context';
import { SNACK_BAR_MS, snackBarsProvider } from './snack-bars';

function Counter({ name }: { readonly name: string }) {
  const navigator = useNavigator();
  const [count, setCount] = useState(0);
  // The text reads "answer undefined" both before any answer and after a dialog left without one.
  const [answer, setAnswer] = useState<string>();
  return (
    <div style={{ height: 400, overflow: 'auto' }}>
      <button type="button" onClick={() => setCount(count + 1)}>
        {`${name} ${count}`}
      </button>
      <button
        type="button"
        onClick={() =>
          void navigator
            .push<string>(<Question />, { kind: 'dialog', label: 'Sure?' })
            .then((result) => setAnswer(String(result)))
        }
      >
        {`ask ${name}`}
      </button>
      <p>{`answer ${answer}`}</p>
      <div style={{ height: 2000 }} />
    </div>
  );
}

/**
 * Closes its own route by name, and 'yes' becomes the result of the push that opened it.
 */
function Question() {
  const { navigator, route } = useRoute();
  return (
    <button type="button" onClick={() => navigator.close(route, 'yes')}>
      Yes
    </button>
  );
}

/**
 * Starts with one history entry open and the back button refused; a click on it lifts the refusal.
 */
function Panel() {
  const [isOpen, setIsOpen] = useState(true);
  const [refusals, setRefusals] = useState(0);
  const [canPop, setCanPop] = useState(false);
  useHistoryEntry(isOpen, () => setIsOpen(false));
  useBackGuard(canPop, () => setRefusals((known) => known + 1));
  return (
    <button type="button" onClick={() => setCanPop(true)}>
      {`${isOpen ? 'open' : 'closed'}, refused ${refusals}`}
    </button>
  );
}

test('covered pages keep their state and their place, and get the focus back', async () => {
  const { screen, container } = await renderPage(<Counter name="first" />);
  const navigator = container.read(rootNavigatorProvider);
  const button = screen.getByRole('button', { name: 'first 0' });
  await button.click();
  // A page's content stands directly in its frame, so this is the scrolling box of the first
  // Counter.
  const scroller = document.querySelector('[data-phase] > div')!;
  scroller.scrollTop = 300;

  const left = navigator.push(<Counter name="second" />);
  await screen.getByRole('button', { name: 'second 0' }).click();
  // The first page is covered, and so hidden, only once the page above it rests. The first page
  // itself is not among the entries, so index 0 is the second Counter.
  await expect.poll(() => navigator.entries[0]?.phase).toBe('resting');
  await expect.element(screen.getByText('first 1')).not.toBeVisible();
  expect(navigator.handleBack()).toBe(true);
  expect(await left).toBeUndefined();
  await expect.element(screen.getByRole('button', { name: 'first 1' })).toHaveFocus();
  expect(scroller.scrollTop).toBe(300);
  // The closed page is still drawn while it leaves, so the list empties only after the transition.
  await expect.poll(() => navigator.entries).toEqual([]);
  expect(navigator.handleBack()).toBe(false);
  container.dispose();
});

test('a dialog keeps everything behind it out of reach, and gives its result', async () => {
  const { screen, container } = await renderPage(<Counter name="page" />);
  await screen.getByRole('button', { name: 'ask page' }).click();
  await expect.element(screen.getByRole('dialog', { name: 'Sure?' })).toBeVisible();
  expect(screen.getByText('page 0').element().closest('[inert]')).not.toBeNull();
  await screen.getByRole('button', { name: 'Yes' }).click();
  await expect.element(screen.getByText('answer yes')).toBeVisible();
  // The second round starts from "answer yes", so the change back to "undefined" proves that
  // Escape closed the dialog without a result.
  await screen.getByRole('button', { name: 'ask page' }).click();
  await userEvent.keyboard('{Escape}');
  await expect.element(screen.getByText('answer undefined')).toBeVisible();
  container.dispose();
});

test('back first asks the page, then uses up what it has opened, and only then closes it', async () => {
  const { screen, container } = await renderPage(<p>home</p>);
  const navigator = container.read(rootNavigatorProvider);
  void navigator.push(<Panel />);
  await expect.element(screen.getByText('open, refused 0')).toBeVisible();
  // The guard is asked before the history entry, so this press is only counted as refused and the
  // panel stays open.
  navigator.handleBack();
  await screen.getByText('open, refused 1').click();
  await expect.poll(() => navigator.handleBack()).toBe(true);
  await expect.element(screen.getByText('closed, refused 1')).toBeVisible();
  // The press after the refusal was lifted used up the history entry alone; it takes one more to
  // close the page.
  expect(navigator.top).not.toBe(navigator.first);
  navigator.handleBack();
  expect(navigator.top).toBe(navigator.first);
  container.dispose();
});

test('closing a page closes all that was opened over it', async () => {
  const { container } = await renderPage(<p>home</p>);
  const navigator = container.read(rootNavigatorProvider);
  const results = [1, 2, 3].map((page) => navigator.push<string>(<p>{page}</p>));
  const second = navigator.entries[1]!.route;
  navigator.closeWithAllAbove(second, 'done');
  // Page 1 stays open and its promise pending, so waiting for it would hang. The given result goes
  // to the lowest closed route, page 2; page 3 above it gets undefined.
  expect(await Promise.all(results.slice(1))).toEqual(['done', undefined]);
  expect(navigator.top).toBe(navigator.entries[0]!.route);
  navigator.popToFirst();
  expect(navigator.canPop).toBe(false);
  container.dispose();
});

test('snack bars wait for each other, and the current one can be taken away', async () => {
  const { screen, container } = await renderPage(<p>home</p>);
  const snackBars = container.read(snackBarsProvider);
  snackBars.show({ message: () => 'one' });
  snackBars.show({ message: () => 'two', durationMs: SNACK_BAR_MS });
  await expect.element(screen.getByText('one')).toBeVisible();
  // Both were shown in one go, but the host draws only the current one.
  expect(screen.getByText('two').query()).toBeNull();
  snackBars.hideCurrent();
  await expect.element(screen.getByText('two')).toBeVisible();
  container.dispose();
});

test('a back during a replacement leads to the page beneath, not to the replaced one', async () => {
  const { container } = await renderPage(<p>home</p>);
  const navigator = container.read(rootNavigatorProvider);
  const replaced = navigator.push<string>(<p>old</p>);
  void navigator.replace(<p>new</p>);
  expect(await replaced).toBeUndefined();
  // The old page is marked 'replaced' by now and no longer counts as open. Closing the new one
  // also drops it from the entries, so it can't show up beneath.
  navigator.handleBack();
  expect(navigator.top).toBe(navigator.first);
  expect(navigator.canPop).toBe(false);
  container.dispose();
});

/**
 * Reports on mounting and on each change of hasArrived. The report function must stay the same
 * between renders, or the effect would run again without a change.
 */
function Arrival({ report }: { readonly report: (hasArrived: boolean) => void }) {
  const { hasArrived } = useRoute();
  useEffect(() => report(hasArrived), [hasArrived, report]);
  return null;
}

test('a page that is closed while it comes never counts as arrived', async () => {
  const { container } = await renderPage(<p>home</p>);
  const navigator = container.read(rootNavigatorProvider);
  const reports: boolean[] = [];
  const report = (hasArrived: boolean): void => void reports.push(hasArrived);
  void navigator.push(<Arrival report={report} />);
  await expect.poll(() => reports).toEqual([false]);
  navigator.pop();
  // The arrival timer was set at the push and the removal timer at the later pop, both for 280 ms.
  // Once the entries are empty the arrival timer has therefore run too, and found a route that was
  // no longer 'entering'.
  await expect.poll(() => navigator.entries).toEqual([]);
  expect(reports).toEqual([false]);
  container.dispose();
});

function BackButton({ name }: { readonly name: string }) {
  const navigator = useNavigator();
  return (
    <button type="button" onClick={() => navigator.pop()}>
      {name}
    </button>
  );
}

test('who taps twice closes one page, and opens a sheet without closing it again', async () => {
  const { screen, container } = await renderPage(<OpenSheet />);
  const navigator = container.read(rootNavigatorProvider);
  void navigator.push(<BackButton name="leave one" />);
  void navigator.push(<BackButton name="leave two" />);
  // The first click closes page two, and the shield that lies over a moving stack takes the
  // second, which would otherwise hit the button of page one.
  await screen.getByRole('button', { name: 'leave two' }).dblClick();
  expect(navigator.entries[0]?.phase).toBe('resting');
  navigator.pop();
  await screen.getByRole('button', { name: 'open' }).dblClick();
  // Without the shield the second click could land on the scrim of the new sheet and close it.
  expect(navigator.top.kind).toBe('sheet');
  container.dispose();
});

/**
 * Each page it opens has the same button in the same place, so a second tap that got through would
 * open one more.
 */
function OpenAnother() {
  const navigator = useNavigator();
  return (
    <button
      type="button"
      style={{ width: '100%' }}
      onClick={() => void navigator.push(<OpenAnother />)}
    >
      open
    </button>
  );
}

// With motion the shield stands while the page enters. Without it the page rests at once, and only
// the 300 ms wait after a change of the top route keeps the shield up.
test.each([false, true])(
  'who taps twice opens one page, reduced motion: %s',
  async (shouldReduceMotion) => {
    const { screen, container } = await renderPage(<OpenAnother />, {
      overrides: [
        override(currentPhoneSettingsProvider, () => ({
          ...defaultPhoneSettings,
          shouldReduceMotion,
        })),
      ],
    });
    await screen.getByRole('button', { name: 'open' }).dblClick();
    expect(container.read(rootNavigatorProvider).entries).toHaveLength(1);
    // The focus is on the frame of the new page, the only one that isn't inert, and not on a
    // button in it.
    expect(document.activeElement).toBe(document.querySelector('[data-phase]:not([inert])'));
    container.dispose();
  },
);

function Vanishing() {
  const [isGone, setIsGone] = useState(false);
  const [isDisabled, setIsDisabled] = useState(false);
  if (isGone) return <p>gone</p>;
  return (
    <button
      type="button"
      disabled={isDisabled}
      onClick={() => {
        // Disabled first and removed 50 ms later, so the button can lose the focus in two separate
        // steps.
        setIsDisabled(true);
        setTimeout(() => setIsGone(true), 50);
      }}
    >
      vanish
    </button>
  );
}

test('the focus stays on the page when its button goes', async () => {
  const { screen, container } = await renderPage(<Vanishing />);
  await screen.getByRole('button', { name: 'vanish' }).click();
  await expect.element(screen.getByText('gone')).toBeVisible();
  await expect.poll(() => document.activeElement).toBe(document.querySelector('[data-phase]'));
  container.dispose();
});

function OpenSheet() {
  const navigator = useNavigator();
  return (
    <button type="button" onClick={() => void navigator.push(<p>sheet</p>, { kind: 'sheet' })}>
      open
    </button>
  );
}

function Guarded() {
  useBackGuard(false);
  return <div style={{ height: 300 }}>guarded</div>;
}

test('a pulled sheet falls back when it may not close, or when a second finger comes', async () => {
  const { screen, container } = await renderPage(<p>home</p>);
  const navigator = container.read(rootNavigatorProvider);
  void navigator.push(<Guarded />, { kind: 'sheet' });
  // While the sheet is entering, the shield lies over it and its position isn't final.
  await expect.poll(() => navigator.entries[0]?.phase).toBe('resting');
  const content = screen.getByText('guarded').element();
  // Overlay puts the content straight into the panel, which is the element that a pull moves.
  const panel = content.parentElement!;
  // Makes one finger per height, numbered by position, so the first stays the same finger from
  // event to event. No heights means that all fingers are lifted.
  const touch = (type: string, ...heights: number[]): void => {
    const touches = heights.map(
      (clientY, identifier) => new Touch({ identifier, target: content, clientX: 50, clientY }),
    );
    content.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }));
  };
  touch('touchstart', 100);
  touch('touchmove', 300);
  expect(panel.style.translate).toBe('0px 200px');
  // The pull from 100 to 300 asks for a close, but the guard refuses, so the route is still on top
  // and the panel goes back.
  touch('touchend');
  expect(panel.style.translate).toBe('');
  touch('touchstart', 100);
  touch('touchmove', 300);
  // The first finger stays at 300 and a second comes down at 50, which ends the pull before any
  // finger is lifted.
  touch('touchstart', 300, 50);
  expect(panel.style.translate).toBe('');
  container.dispose();
});
