"""Files that a program makes and people may take over: each carries a signature, by which an edit is seen."""
import re
import sys
from hashlib import sha256

UNSIGNED = '-' * 16  # stands for the signature while the text is written; the word "made" goes before it


def signature(text):
    return sha256(text.encode()).hexdigest()[:len(UNSIGNED)]


def write(path, text):
    """Never over an edited file; whoever reads it meanwhile sees the old one or the new one, whole."""
    if path.exists():
        old = path.read_text()
        made = re.search(r'"made".*?"([0-9a-f]{16})"', old)
        if not made or signature(old.replace(made[1], UNSIGNED, 1)) != made[1]:
            sys.exit(f'{path} was edited by hand. Bring the change to what makes it and delete the file, or edit the file alone from now on.')
    fresh = path.with_suffix('.new')
    fresh.write_text(text.replace(UNSIGNED, signature(text), 1))
    fresh.replace(path)
