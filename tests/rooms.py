#!/usr/bin/env python3
"""Compares the includes of each room below src/ with what the table in docs/architecture.md allows it."""
import re
import sys
from pathlib import Path

home = Path(__file__).resolve().parent.parent
allowed = {}
for line in (home / "docs/architecture.md").read_text().splitlines():
    if row := re.fullmatch(r"\| `src/(\w+)/` \|.*\| ([^|]+) \|", line):
        allowed[row[1]] = row[2]
rooms = {folder.name for folder in (home / "src").iterdir() if folder.is_dir()}
wrong = [f"docs/architecture.md: its table and src/ differ in the room {name}" for name in sorted(rooms ^ set(allowed))]


def may_include(room, other):
    words = allowed.get(room, "all")
    if words.startswith("all"):
        return other not in words.split()
    return other in re.split(r",\s*", words)


for file in sorted((home / "src").glob("*/**/*")):
    if file.suffix not in (".h", ".cpp"):
        continue
    room = file.relative_to(home / "src").parts[0]
    for number, line in enumerate(file.read_text().splitlines(), 1):
        include = re.match(r'#include (?:"(\w+)/|<(Q\w+|private/q))', line)
        if not include:
            continue
        other = include[1] or "client"  # Qt belongs to the client
        if other in rooms and other != room and not may_include(room, other):
            wrong.append(f"{file.relative_to(home)}:{number}: {room} may include {allowed[room]}, not {line[9:]}")

print("\n".join(wrong) or "Every room includes what its row allows.")
sys.exit(bool(wrong))
