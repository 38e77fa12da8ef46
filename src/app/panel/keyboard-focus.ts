const TEXT_FIELDS = 'textarea, [contenteditable=""], [contenteditable="true"], input';
/** Inputs that open no keyboard. */
const OTHER_INPUTS = /^(button|checkbox|color|file|image|radio|range|reset|submit)$/;

/** Reports whether a text field of the page has the focus: at every change, also when a focused field goes away. */
export function watchKeyboardFocus(report: (isFocused: boolean) => void): void {
  let field: Element | undefined;
  // A field that is taken out of the page loses its focus without an event.
  const removals = new MutationObserver(() => {
    if (field?.isConnected === false) change(undefined);
  });

  document.addEventListener('focusin', ({ target }) =>
    change(target instanceof Element && isTextField(target) ? target : undefined),
  );
  document.addEventListener('focusout', ({ relatedTarget }) => {
    if (relatedTarget === null) change(undefined);
  });

  function change(next: Element | undefined): void {
    if (next === field) return;
    field = next;
    removals.disconnect();
    if (next !== undefined) removals.observe(document, { childList: true, subtree: true });
    report(next !== undefined);
  }
}

function isTextField(element: Element): boolean {
  if (element instanceof HTMLInputElement) return !OTHER_INPUTS.test(element.type);
  return element.matches(TEXT_FIELDS);
}
