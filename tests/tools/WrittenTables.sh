#!/bin/sh
# The tables of content/ must match the output of tools/tables. Mistakes in tools/tables must be
# reported with their row and column, and nothing may be written.
#     WrittenTables.sh CHECK_TABLES SOURCES
set -eu
sources=$2
own=$(mktemp -d)
trap 'rm -rf "$own"' EXIT
mkdir "$own/tools" "$own/content" "$own/art"
cp -r "$sources/tools/tables" "$own/tools"
ln -s "$sources/content/Items" "$own/content"
ln -s "$sources/art/tracks" "$own/art"
"$1" --columns >"$own/columns"
write() { python3 -B "$own/tools/tables/write.py" <"$own/columns"; }

write
cd "$own/content"
find . -type f | while read -r file; do
    cmp "$file" "$sources/content/$file" || { echo "Run tools/tables/make"; exit 1; }
done

# Introduces a mistake into a file with a sed program, and expects this message.
expect() {
    rm -rf "$own/content/Server"
    cp "$sources/tools/tables/$1" "$own/tools/tables/$1"
    sed -i "$2" "$own/tools/tables/$1"
    if told=$(write 2>&1) || ! echo "$told" | grep -qxF "$3" || [ -e "$own/content/Server" ]; then
        echo "$told"
        echo "EXPECTED: $3"
        exit 1
    fi
    cp "$sources/tools/tables/$1" "$own/tools/tables/$1"
}
expect karts.py 's/price=1000, //' "karts.py, Kart 2, price: missing"
expect karts.py 's/handling=12/hadling=12/' "karts.py, Kart 3, hadling: there is no such column"
expect drivers.py 's/id=5,/id=4,/' "drivers.py, Driver 4, id: another row has the same id"
expect drivers.py 's/Furious/Furius/' "drivers.py, Driver 1: there is no Furius Speed"
expect items.py "s/'Missile': *( 0, 13, 13/'Missile': (0, 13, 14/" \
    "items.py, BOXES, column 3: the chances add up to 101 instead of 100"
expect items.py "/'Tailwind': /s/,  4),/),/" "items.py, BOXES, Tailwind: needs 7 chances"
expect items.py 's/within {seconds} seconds/within {second} seconds/' \
    "items.py, Skill 5, comment: there is no column second"
expect items.py "s/{shown_speeds\[0\]} km\/h faster/{shown_speeds[2]} km\/h faster/" \
    "items.py, Skill 6, comment: it shows more speeds than its value has"
expect texts/lobby.py "s/^TEXTS = {/&'Text_Play': 0, /" "Text_Play is defined twice in lobby"
expect tracks.py "s/number=4/number=2/" "tracks.py, Track J_01, number: J_05 has the same"
expect tracks.py "s/music='Yx_BGM_J04', //" "tracks.py, Track J_04, music: missing"
expect tracks.py "s/id='J_01'/id='J_99'/" "tracks.py, J_99: its road is missing. Run art/tracks/make J_99"
