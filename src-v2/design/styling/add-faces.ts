import { loadAsync } from 'expo-font';

/** Gives the app faces of its own, by the family that texts name. */
export const addFaces = (faces: Record<string, number>) => loadAsync(faces);
