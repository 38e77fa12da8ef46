import '../ui/theme/theme.css';
import { createRoot } from 'react-dom/client';

createRoot(document.getElementById('root')!).render(<p>Quorvel</p>);
