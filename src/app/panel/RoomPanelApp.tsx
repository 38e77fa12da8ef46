import styles from './RoomPanelApp.module.css';

interface RoomPanelAppProps {
  readonly roomId: string;
  readonly code: string;
}

/** Stands in for the room panel: it shows what the phone started it with. */
export function RoomPanelApp({ roomId, code }: RoomPanelAppProps) {
  return (
    <main className={styles.panel}>
      <p className={styles.code}>{code || '········'}</p>
      <p className={styles.room}>{roomId}</p>
    </main>
  );
}
