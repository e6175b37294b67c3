import { automaticDrive } from '@/devtools/mock-backend/automatic-drive';

export { mockExchange } from '@/devtools/mock-backend/mock-exchange';

automaticDrive.start();
