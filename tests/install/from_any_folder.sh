#!/usr/bin/env bash
# from_any_folder.sh CMAKE BUILD_FOLDER MOST_MEGABYTES|any
# Installs the game, and plays to the lobby far from the sources. All paths passed to the programs
# are relative.
set -euo pipefail
cmake=$1 build=$2 max_megabytes=$3
journeys=$(realpath "$(dirname "$0")/../../scripts/journeys")

scratch=$(mktemp -d)
server=
trap '[ -z "$server" ] || kill $server || true; rm -rf "$scratch"' EXIT
export XDG_DATA_HOME=$scratch/data XDG_CACHE_HOME=$scratch/cache

fail()
{
    echo "$1"
    exit 1
}

# Starts a player with an empty data folder. Anything missing or damaged would be logged.
play_to_lobby()
{
    "$installed/bin/karts" --script to_lobby.json --window off --data "$@" >game.log 2>&1 ||
        fail "$1 didn't reach the lobby: $(<game.log)"
    [ ! -s game.log ] || fail "$1 logged problems: $(<game.log)"
}

installed="$scratch/moved here"
"$cmake" --install "$build" --prefix "$scratch/first" >/dev/null
mv "$scratch/first" "$installed"
bytes=$(du --summarize --bytes "$installed" | cut -f1)
echo "The installation has $bytes bytes"
[ "$max_megabytes" = any ] || ((bytes <= max_megabytes * 1000000)) || fail "The installation is too large"

mkdir "$scratch/elsewhere"
cd "$scratch/elsewhere"
cp "$journeys/to_lobby.json" .

play_to_lobby Loner --set has_tutorial=false
[ -f Loner/Server/players.sqlite ] || fail "The game's own server saved no accounts in the data folder"

touch server.log
"$installed/bin/karts_server" --data Accounts --set has_tutorial=false --set web_port=0 \
    --set centre_port=0 --set game_port=0 --set relay_port=0 >server.log 2>&1 &
server=$!
until [[ $(<server.log) =~ \./play\ (--set\ front_web_server=.*) ]]; do
    kill -0 $server || fail "The server didn't start: $(<server.log)"
    sleep 0.1
done
play_to_lobby Guest ${BASH_REMATCH[1]}    # the address that the server tells players to enter
[ -f Accounts/players.sqlite ] || fail "The server saved no accounts in its data folder"

# An offline race: the built game reads content/ directly, the installed one its packages.
race=(--track J_02 --size 320x180 --at 0 --picture)
"$installed/bin/karts" "${race[@]}" installed.png
"$build/game/app/karts" "${race[@]}" built.png
cmp installed.png built.png || fail "The built and the installed game draw the same race differently"
