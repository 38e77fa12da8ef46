/*
 * Plays the phone's browser. For each address of the backend it asks where that leads, then shows
 * the page, goes on to the next address, or hands a link to the app and closes. Clicks in a shown
 * page set the address again, so they take the same path. Other addresses are only offered as a
 * link to a new tab.
 */
import { useCallback, useEffect, useState } from 'react';
import { closeIcon } from '../../../src/ui/icons/icons';
import { Icon } from '../../../src/ui/icons/Icon';
import { useBackend, usePhone } from './phone-context';

/**
 * The colon is part of the comparison, so a longer scheme that begins alike doesn't match.
 */
const APP_SCHEME = 'com.shardfall.quorvel:';

/** The phone's browser over the app. It shows the backend's own pages; links into the app go to the app. */
export function PhoneBrowser({ url }: { readonly url: string }) {
  const phone = usePhone();
  const backend = useBackend();
  const [address, setAddress] = useState(url);
  const [page, setPage] = useState<string>();
  const isOurs = address.startsWith(backend.url);

  // Has to stay the same function between renders: the effect below depends on it and would
  // otherwise follow the address again, though the link of a mail works only once.
  const close = useCallback(
    () => phone.change({ openedLink: undefined, lifeCycle: 'resumed' }),
    [phone],
  );

  useEffect(() => phone.goToBackground(), [phone]);

  useEffect(() => {
    // Cleared when the address changes or the browser closes, so a late answer can't replace a
    // newer page.
    let isWanted = true;
    if (isOurs)
      void backend.follow(address).then((end) => {
        if (!isWanted) return;
        if ('page' in end) setPage(end.page);
        else if (end.location.startsWith(APP_SCHEME)) {
          phone.openLink(end.location);
          close();
        } else setAddress(end.location);
      });
    return () => {
      isWanted = false;
    };
  }, [address, isOurs, backend, phone, close]);

  return (
    <div className="browser">
      <header>
        <button type="button" onClick={close} aria-label="Back to the app">
          <Icon icon={closeIcon} size={20} />
        </button>
        <span>{address}</span>
      </header>
      {isOurs ? (
        page !== undefined && (
          <iframe
            title="Browser"
            srcDoc={page}
            sandbox="allow-same-origin"
            onLoad={({ currentTarget }) => followClicks(currentTarget, address, setAddress)}
          />
        )
      ) : (
        <p>
          This would open outside the app.
          <a href={address} target="_blank" rel="noreferrer">
            Open it in a new tab
          </a>
        </p>
      )}
    </div>
  );
}

/** The frame can't leave for the app by itself, so its links are followed here. */
function followClicks(
  frame: HTMLIFrameElement,
  address: string,
  open: (address: string) => void,
): void {
  // The frame's document can be reached only because its sandbox allows the same origin. Each load
  // brings a new document, which needs its own listener.
  frame.contentDocument?.addEventListener('click', (event) => {
    const link = (event.target as Element).closest('a');
    if (link === null) return;
    event.preventDefault();
    open(new URL(link.getAttribute('href') ?? '', address).href);
  });
}
