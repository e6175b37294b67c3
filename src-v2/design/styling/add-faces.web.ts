import { Asset } from 'expo-asset';

/** The browser fetches a face when the first text needs it. */
export async function addFaces(faces: Record<string, number>) {
  for (const [family, face] of Object.entries(faces))
    document.fonts.add(new FontFace(family, `url("${Asset.fromModule(face).uri}")`, { display: 'swap' }));
}
