#!/bin/sh
# The table check must report each bad skill row, each row that names a missing skill or missing
# music, and each icon, model or camera preset that is missing.
#     SpoiltTables.sh CHECK_TABLES CONTENT
set -eu
spoilt=$(mktemp -d)
trap 'rm -rf "$spoilt"' EXIT
cp -rs "$2/." "$spoilt"

# Changes a table with an awk program. The copied table is a link, which is replaced by a file, so
# the real table stays unchanged.
spoil() {
    rm "$spoilt/Tables/$2.txt"
    awk -F '\t' -v OFS='\t' "$3 { print }" "$1/Tables/$2.txt" >"$spoilt/Tables/$2.txt"
}
spoil "$2" cs_Skill '$1 == 1 { $13 = "Anvil" } $1 == 2 { $12 = 40 } $1 == 3 { $17 = 16 }
                     $1 == 4 { $15 = -1 } $1 == 6 { $14 = 20 }'
spoil "$2" cs_Character '$1 == 1 { $9 = 998 }'
spoil "$2" cs_RandomBoxList 'NR == 2 { $2 = 999 }'

# Changes any other file with a sed program, in the same way.
strip() {
    rm "$spoilt/$2"
    sed "$3" "$1/$2" >"$spoilt/$2"
}
strip "$2" SpriteAtlasConfig.json '/"Icon_Tire_3"/d; /"Icon_Character_5_Profile"/d; /"J_04_Mm"/d'
strip "$2" Configs/CameraTransformConfig.json '/"ShopZoom_InCharacter7"/d'
strip "$2" Server/map.txt '/^1\t/s/[^\t]*$/Yx_BGM_J20/'
strip "$2" Server/character.txt 's/^8\(\t.*\)/&\n10\1/'
rm "$spoilt/Actors/Vehicles/DisPlay/Prefabs/SpoilerComet.json" \
   "$spoilt/Sprites/Portraits/Icon_Character_4_Reward.png" "$spoilt/J_05_Bg_Loading.png" \
   "$spoilt/Actors/Characters/DisPlay/Prefabs/C00200.json"
echo '{ "template": "Actors/Characters/Play/Prefabs/C00200" }' \
    >"$spoilt/Actors/Characters/DisPlay/Prefabs/C00200.json"

if told=$("$1" "$spoilt"); then
    echo "the check found nothing"
    exit 1
fi
echo "$told"
for line in "cs_Skill, 1: there is no Items/Anvil.json" \
            "cs_Skill, 2: there is no effect type 40" \
            "cs_Skill, 3: there is no targeting rule 16" \
            "cs_Skill, 4: its time is negative" \
            "cs_Skill, 6: its effect needs 2 values" \
            "cs_Character, 1, skill 1: there is no skill 998" \
            "cs_RandomBoxList: there is no skill 999" \
            "Server/tire, 3: there is no icon Icon_Tire_3" \
            "Server/character, 5: there is no icon Icon_Character_5_Profile" \
            "Server/character, 4: there is no picture Icon_Character_4_Reward" \
            "Server/character, 7: there is no preset ShopZoom_InCharacter7" \
            "Configs/Maps, 202: there is no icon J_04_Mm" \
            "Configs/Maps, 101: there is no picture J_05_Bg_Loading" \
            "Server/map, row 1: there is no music Yx_BGM_J20" \
            "Server/spoiler, 3: there is no display model SpoilerComet" \
            "Server/character, 2: there is no display clip Greeting1W"; do
    echo "$told" | grep -qF "$line" || { echo "MISSING: $line"; exit 1; }
done
! echo "$told" | grep "Character10$" || { echo "these presets are optional"; exit 1; }
