#!/bin/bash
# The newcomer's way: one command starts database, server and game, up to the first picture of the window, and leaves nothing behind.
cd "$(dirname "$0")/.." || exit 1
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
port=$(shuf -n1 -i 30000-32000)
printf '{"Database": {}, "PrivateDatabase": true, "Game": {"Port": %s, "StatusPort": %s}}\n' "$port" "$port" >"$folder/settings.json"

said=$(PLAY_FOLDER=$folder timeout 120 ./play --first-frame 2>"$folder/errors") || { cat "$folder/errors" "$folder"/data/*; exit 1; }
[[ $said == *shown* ]] || { echo "No picture: $said"; exit 1; }
grep -q 'Server fully loaded' "$folder"/data/debug_log_* || { echo "The server was not there."; exit 1; }
for process in /proc/[0-9]*; do
    [[ $(readlink "$process/cwd") != "$folder"* ]] || { echo "It left a process: $(tr '\0' ' ' <"$process/cmdline")"; exit 1; }
done

# A console that takes nothing more keeps no server from ending.
tools/database start "$folder/database" >/dev/null
trap 'kill -KILL $server 2>/dev/null; tools/database stop "$folder/database"; rm -rf "$folder"' EXIT
mkfifo "$folder/console" && exec 7<>"$folder/console"
timeout 1 cat /dev/zero >&7
program=$PWD/build/bin/vaelmoor
env -C "$folder" "$program" --headless >&7 2>&1 &
server=$!
while kill -0 "$server" && (( $(cat "$folder"/data/debug_log_* | grep -c 'Server fully loaded') < 2 )); do sleep 0.1; done
kill -TERM "$server"
for _ in {1..300}; do kill -0 "$server" 2>/dev/null || break; sleep 0.1; done
kill -KILL "$server" 2>/dev/null && echo "It does not end while its console hangs."
wait "$server"
