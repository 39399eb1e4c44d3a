#!/bin/sh
# The table check has one line for each bad skill row, and for each row that names a missing skill.
#     SpoiltTables.sh CHECK_TABLES CONTENT
set -eu
spoilt=$(mktemp -d)
trap 'rm -rf "$spoilt"' EXIT
cp -rs "$2/." "$spoilt"

# Changes a table by an awk program. The link is replaced, so the real table stays as it is.
spoil() {
    rm "$spoilt/Tables/$2.txt"
    awk -F '\t' -v OFS='\t' "$3 { print }" "$1/Tables/$2.txt" >"$spoilt/Tables/$2.txt"
}
spoil "$2" cs_Skill '$1 == 1 { $13 = "Anvil" } $1 == 2 { $12 = 40 } $1 == 3 { $17 = 16 }
                     $1 == 4 { $15 = -1 } $1 == 6 { $14 = 20 }'
spoil "$2" cs_Character '$1 == 1 { $9 = 998 }'
spoil "$2" cs_RandomBoxList 'NR == 2 { $2 = 999 }'

if told=$("$1" "$spoilt"); then
    echo "the check found nothing"
    exit 1
fi
echo "$told"
for line in "cs_Skill, 1: @ItemPool has no Anvil" \
            "cs_Skill, 2: there is no effect type 40" \
            "cs_Skill, 3: there is no targeting rule 16" \
            "cs_Skill, 4: its time is negative" \
            "cs_Skill, 6: its effect needs 2 values" \
            "cs_Character, 1, skill 1: there is no skill 998" \
            "cs_RandomBoxList: there is no skill 999"; do
    echo "$told" | grep -qF "$line" || { echo "MISSING: $line"; exit 1; }
done
