// The settings that game and server must agree on, and how the server runs. The values are in
// content/Configs/Servers.json. A Servers.json in the player's folder overrides them, and `--set
// name=value` on the command line overrides both.
#pragma once

#include "engine/reflect/Describe.h"

namespace game
{
struct ServerSettings
{
    RECORD(ServerSettings)

    // `overrides` are "name=value". Logs one line and returns null if a file can't be read, a name
    // is unknown or a value is invalid. Values are never logged.
    static std::optional<ServerSettings> Read(std::span<const std::string> overrides = {});
    static std::filesystem::path OwnFile();    // the Servers.json in the player's folder

    std::string CipherKey() const;    // publisher_private_key without its hyphens
    std::filesystem::path CentreCertificateFile() const;
    // By default, these are addresses on the web server.
    std::string PackageAddress() const;
    std::string PatchRoot(size_t index) const;
    std::string NoticePageUrl() const;
    static constexpr char NoticePagePath[] = "/notice";

    // --- the web server ---
    std::string front_web_server;    // host:port
    std::string publisher_private_key;
    std::string client_game_id;
    std::string password;    // for signing in, the same for all accounts
    bool live_mode = false;
    bool use_sdk = false;          // sign in through the publisher, not as a guest
    bool create_new_id = false;    // create a new guest at each sign-in

    // --- the publisher's centre server ---
    std::string centre_server;         // host:port
    std::string centre_certificate;    // trusted certificate file, relative to the player's folder
    std::string centre_key;
    std::string centre_gid;
    std::string centre_aid;
    std::string centre_time;
    std::string centre_bulletin_uid;

    // --- the content server ---
    std::string cdn_address;    // where packages are downloaded from
    // Up to four root URLs for the asset manager, each ending in "/".
    std::vector<std::string> content_roots;
    std::string noticePopupUrl;    // the news page shown in the lobby

    // --- the game server's neighbours ---
    uint16_t relay_port = 0;    // UDP, on the game server's host
    // IP address of the MQTT broker for the banner's notices; empty: none.
    std::string notice_broker;
    uint16_t notice_port = 0;

    // --- how long the game waits ---
    float relay_request_seconds = 0;    // pause before each request for this device's address
    float players_seconds = 0;          // maximum wait for the other players of a match
    float lost_seconds = 0;             // silence after which the game server counts as lost
    // The timeout for signing in after moving to another server. Connecting to the relay then has a
    // timeout of the same length.
    float move_seconds = 0;
    float socket_pause_seconds = 0;    // pause after a failed read from a server

    // --- for the local server only ---
    std::string listen_address;
    // The content folder to serve. If empty, this build's packed content is served.
    std::string served_folder;
    uint16_t web_port = 0;    // 0: any free port
    uint16_t centre_port = 0;
    uint16_t game_port = 0;
    std::string server_id;
    int32_t max_user = 0;
    // HTTP connections without a request are closed after this time.
    float idle_seconds = 0;
    bool is_open = false;                   // if false, players get the bulletin
    std::vector<std::string> white_list;    // ids that may sign in if use_sdk is on; empty: all
    std::string bulletin_title;
    std::string bulletin_time;
    std::string bulletin_text;
    bool has_tutorial = false;    // if false, the tutorial counts as finished
    int32_t race_track = 0;       // the index of the track for all rooms; 0: random

    // --- how long the local game server waits ---
    float sign_in_seconds = 0;      // time for a new connection to sign in
    float ping_seconds = 0;         // time between two pings
    float silence_seconds = 0;      // silence after which a client is disconnected
    float match_seconds = 0;        // time until computer drivers replace missing players
    float udp_seconds = 0;          // maximum wait for a queued player to reach the UDP port
    float room_list_seconds = 0;    // time between two room lists sent to matched players
    float join_seconds = 0;         // maximum wait for the members of a match to join its room
    float ready_seconds = 0;        // time from when all players are ready until loading starts
    float room_seconds = 0;         // maximum wait for all players to be ready
    float loading_seconds = 0;      // maximum wait for the others once one player has loaded
    float countdown_seconds = 0;    // time for the host to report that the countdown has ended
    float retire_seconds = 0;       // time from the first car's finish to the end of the race
    float report_seconds = 0;       // how much later the race ends if results are missing
    float result_seconds = 0;       // how long the results are shown

    // The player has set front_web_server, so the game doesn't start a local server.
    bool isServerOverridden = false;
    // The user has set relay_port, so everyone who joins the server must set the same port.
    bool isRelayPortOverridden = false;
};
}    // namespace game
