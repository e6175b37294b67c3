export { indexedDBLocalPersistence as authPersistence } from 'firebase/auth';
