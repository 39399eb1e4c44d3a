#!/usr/bin/env bash
# Signs in, buys a car and queries the centre server without using any of the project's code: game
# and server share their records and cipher, so both could have the same error. ProgramTest.cpp sets
# the variables.
set -euo pipefail

cipher=(openssl enc -aes-256-cbc -a -A -iv 00000000000000000000000000000000
    -K "$(printf %s "${KEY//-/}" | od -v -An -tx1 | tr -d ' \n')")
session=

encode() { printf %s "$1" | "${cipher[@]}"; }
send() { curl --silent --show-error --noproxy '*' --max-time 20 "$@"; }
post()
{
    send -H "Client-Game-Id: $CLIENT" -H "Client-Version-Type: 1000000001" \
        -H "Content-Type: application/json" -H "Publisher-Private-Key: $KEY" \
        -H "COOKIE: PHPSESSID=$session" --data-binary "$2" "http://$WEB$1" | "${cipher[@]}" -d
}
centre()
{
    send --cacert "$CERTIFICATE" -H "key: $1" "https://$CENTRE/client" \
        --data-binary '{"gid":"1","aid":"1","time":"2020-01-01 00:00:00","cmd":"'"$2"'","uid":"'"$3"'"}' "${@:4}"
}

# Prints the value of the first member with that name.
member()
{
    [[ $2 =~ \"$1\":\"?([^\",}]*) ]] || { echo "no $1 in: $2" >&2; return 1; }
    printf %s "${BASH_REMATCH[1]}"
}
expect() { [ "$2" = "$3" ] || { echo "$1: $2 instead of $3"; exit 1; }; }

expect "web server" "$(member route_front_server_ip "$(post /api/temp/getFrontServer '{}')")" "$WEB"
id=$(member guest_id "$(post /api/auth/guestID '{}')")
account=$(post /api/auth/signin '{"user_id":"'"$(encode "$id")"'","password":"'"$(encode "$PASSWORD")"'",
    "nick_name":"'"$id"'","grade":"'"$(encode 0)"'","device_type":"1","platform":"1","device_id":"'"$(encode '')"'"}')
session=$(member session_id "$account")
gold=$(member gold "$account")

purchase='{"shop_index":"'"$(encode "$OFFER")"'"}'
expect "car" "$(member cca_index "$(post /api/shop/car_set "$purchase")")" "$CAR"
expect "second purchase" "$(member logic "$(post /api/shop/car_set "$purchase")")" 300000002
expect "goods" "$(post /api/auth/goods '{}')" \
    '{"code":{"rdb":0,"logic":0},"url":"/api/auth/goods","data":{"is_success":true,"value":{"star":0,"gold":'$((gold - PRICE))'}}}'
post /api/auth/logout ' ' >/dev/null
expect "after the sign-out" "$(member logic "$(post /api/auth/goods '{}')")" 200000001

expect "listed" "$(member isWhite "$(centre "$CENTRE_KEY" getServerList "a friend")")" true
expect "not listed" "$(member isWhite "$(centre "$CENTRE_KEY" getServerList "$id")")" false
bulletin=$(member content "$(centre "$CENTRE_KEY" getBulletin 100)" | openssl enc -d -a -A)
expect "bulletin" "$(member content1 "$bulletin")" "Pit stop"
expect "wrong key" "$(centre wrong getBulletin 100 --output /dev/null --write-out '%{http_code}')" 401
