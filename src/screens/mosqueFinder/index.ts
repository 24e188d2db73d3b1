export { MosqueFinderScreen } from './MosqueFinderScreen';
