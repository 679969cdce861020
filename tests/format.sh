#!/bin/bash
# Names the files that clang-format would write otherwise.
cd "$(dirname "$0")/.." || exit 1
said=$(find src tests bench tools -name '*.h' -o -name '*.cpp' |
    xargs -P"$(nproc)" -n 24 clang-format-16 --dry-run -Werror 2>&1) && exit 0
echo "clang-format-16 -i FILE formats these:"
sed -n 's/:[0-9]*:[0-9]*: error: .*//p; /^xargs: /p' <<<"$said" | sort -u
exit 1
