import { useEffect, useState } from 'react';
import type { RoomPanelEvents } from '../../features/rooms/panel/panel-events';
import styles from './RoomPanelApp.module.css';

interface RoomPanelAppProps {
  readonly roomId: string;
  readonly code: string;
  readonly events: RoomPanelEvents;
}

/** Stands in for the room panel: it shows the room and the code that the phone speaks of. */
export function RoomPanelApp({ roomId: firstRoomId, code: firstCode, events }: RoomPanelAppProps) {
  const [roomId, setRoomId] = useState(firstRoomId);
  const [code, setCode] = useState(() => firstCode || (events.takePendingCode() ?? ''));

  useEffect(() => {
    const endings = [events.roomIds.listen(setRoomId), events.codes.listen(setCode)];
    return () => {
      for (const end of endings) end();
    };
  }, [events]);

  return (
    <main className={styles.panel}>
      <p className={styles.code}>{code || '········'}</p>
      <p className={styles.room}>{roomId}</p>
    </main>
  );
}
