#!/bin/bash
# The newcomer's way: one command starts database, server and game, up to the first picture of the window, and leaves nothing behind.
cd "$(dirname "$0")/.." || exit 1
folder=$(mktemp -d "/tmp/a new player.XXXX")
trap 'kill $taker 2>/dev/null; rm -rf "$folder"' EXIT

# Whose port 8080 is taken, even by something silent, hears so at once and has a number to change in settings.json.
python3 -c 'import socket, time; taken = socket.create_server(("", 8080)); time.sleep(60)' 2>/dev/null &
taker=$!
until (exec 3<>/dev/tcp/127.0.0.1/8080) 2>/dev/null; do sleep 0.05; done
PLAY_FOLDER=$folder timeout 60 ./play >"$folder/said" 2>&1 && exit 1
grep -q 'change "StatusPort" in settings.json' "$folder/said" || { cat "$folder/said"; exit 1; }
port=$(shuf -n1 -i 30000-32000)
sed -i "s/8080/$port/; s/7770/$port/" "$folder/settings.json"

said=$(PLAY_FOLDER=$folder timeout 120 ./play --first-frame 2>"$folder/errors") || { cat "$folder/errors" "$folder"/data/*; exit 1; }
[[ $said == *shown* ]] || { echo "No picture: $said"; exit 1; }
grep -q 'Server fully loaded' "$folder"/data/debug_log_* || { echo "The server was not there."; exit 1; }
for process in /proc/[0-9]*; do
    [[ $(readlink "$process/cwd") != "$folder"* ]] || { echo "It left a process: $(tr '\0' ' ' <"$process/cmdline")"; exit 1; }
done

# A console that takes nothing more keeps no server from ending.
tools/database start "$folder/data/database" >/dev/null
trap 'kill -KILL $server 2>/dev/null; tools/database stop "$folder/data/database"; rm -rf "$folder"' EXIT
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
