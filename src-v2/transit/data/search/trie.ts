/** The numbers of documents, ascending. */
export type DocList = number[];

export interface TrieNode {
  children: Map<string, TrieNode> | undefined;
  /** The documents with a word that ends here. */
  docs: DocList | undefined;
}

export const emptyNode = (): TrieNode => ({ children: undefined, docs: undefined });

/** The node keeps the list itself, so documents that are added to it later are in the trie too. */
export function insertToken(root: TrieNode, token: string, docs: DocList) {
  let node = root;
  for (const letter of token) {
    node.children ??= new Map();
    let child = node.children.get(letter);
    if (!child) {
      child = emptyNode();
      node.children.set(letter, child);
    }
    node = child;
  }
  node.docs = docs;
}

/** The documents of every word that starts with the prefix. */
export function collectPrefixCandidates(root: TrieNode, prefix: string): DocList[] {
  let start: TrieNode | undefined = root;
  for (const letter of prefix) start = start?.children?.get(letter);
  const lists: DocList[] = [];
  const gather = (node: TrieNode) => {
    if (node.docs) lists.push(node.docs);
    node.children?.forEach(gather);
  };
  if (start) gather(start);
  return lists;
}

/** The documents of every word that is at most `budget` edits away from the token, each with its least distance. */
export function collectWithinDistance(root: TrieNode, token: string, budget: number): Map<number, number> {
  const distances = new Map<number, number>();
  // One row of the Levenshtein table for each depth of the trie, used again by every node of that depth.
  const rows = [Array.from({ length: token.length + 1 }, (_, at) => at)];

  function visit(node: TrieNode, letter: string, depth: number) {
    const above = rows[depth - 1] as number[];
    rows[depth] ??= [...above];
    const row = rows[depth];
    let cost = depth;
    let least = depth;
    row[0] = depth;
    for (let at = 1; at <= token.length; at++) {
      const replaced = (above[at - 1] as number) + (token[at - 1] === letter ? 0 : 1);
      cost = Math.min(replaced, cost + 1, (above[at] as number) + 1);
      row[at] = cost;
      if (cost < least) least = cost;
    }
    if (cost <= budget && node.docs) {
      for (const doc of node.docs) distances.set(doc, Math.min(cost, distances.get(doc) ?? cost));
    }
    if (least <= budget) visitChildren(node, depth + 1);
  }

  function visitChildren(node: TrieNode, depth: number) {
    node.children?.forEach((child, letter) => {
      visit(child, letter, depth);
    });
  }

  visitChildren(root, 1);
  return distances;
}
