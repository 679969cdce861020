#!/bin/bash
# What players and operators get: server and game run from an empty folder, without the checkout that they were built in.
cd "$(dirname "$0")/.." || exit 1
checkout=$PWD folder=$(mktemp -d)
End() {
    [ -z "$server" ] || kill -KILL "$server" 2>/dev/null
    tools/database stop "$folder/database"
    rm -rf "$folder"
}
trap End EXIT
Fail() { echo "$*"; cat "$folder"/said "$folder"/errors "$folder"/server 2>/dev/null; exit 1; }

cmake --install build --strip --prefix "$folder/game" >"$folder/said" || Fail "It cannot be installed."
[ -n "$(find "$folder/game" -name OFL.txt)" ] || Fail "The fonts' licence is missing."
port=$(shuf -n1 -i 30000-32000)
database=$(tools/database start "$folder/database") || Fail "There is no database."
echo "${database%\}}, \"Game\": {\"Port\": $port, \"StatusPort\": $port}}" >"$folder/settings.json"

# An empty folder lies over the checkout for the program alone. Where the system forbids that, it still runs from its own folder.
Run() {
    if unshare -rm true 2>/dev/null; then exec unshare -rm sh -c 'mount -t tmpfs none "$0" && exec "$@"' "$checkout" "$@"; fi
    exec "$@"
}
cd "$folder" || exit 1
(Run game/bin/vaelmoor --headless >server 2>&1) &
server=$!
for _ in {1..300}; do grep -qs 'Server fully loaded' server && break; sleep 0.1; done
grep -q 'Server fully loaded' server || Fail "The server does not start."
(Run timeout 60 game/bin/vaelmoor --first-frame --server "127.0.0.1:$port:$port" >said 2>errors)
grep -q shown said || Fail "The game shows nothing."
! grep -iE 'error|cannot|no picture' errors said server || Fail "Something is missing."
kill -TERM "$server"
wait "$server" || Fail "The server does not end in order."
server=
cd "$checkout" || exit 1
