import '../ui/theme/theme.css';
import { start } from './start/start';

void start(document.getElementById('root')!);
