// What game and server must agree on, and how the server runs. The values stand in
// content/Configs/Servers.json. A Servers.json in the player's folder overrides those that it
// names, and `--set name=value` on the command line overrides both.
#pragma once

#include "engine/reflect/Describe.h"

namespace game
{
struct ServerSettings
{
    RECORD(ServerSettings)

    // `overrides` are "name=value". None, with one line, if a file can't be read, a name is unknown
    // or a value doesn't fit. No line shows a value.
    static std::optional<ServerSettings> Read(std::span<const std::string> overrides = {});

    std::string CipherKey() const;    // the publisher's key without its "-"
    std::filesystem::path CentreCertificateFile() const;
    // Where no setting names them, these lie on the web server.
    std::string PackageAddress() const;
    std::string PatchRoot(size_t index) const;
    std::string NoticePageAddress() const;
    static constexpr char NoticePagePath[] = "/notice";

    // --- the web server ---
    std::string front_web_server;    // host:port
    std::string publisher_private_key;
    std::string client_game_id;
    std::string password;    // of the sign-in, the same for all accounts
    bool live_mode = false;
    bool use_sdk = false;          // sign in through the publisher, not as a guest
    bool create_new_id = false;    // a new guest at each sign-in

    // --- the publisher's centre server ---
    std::string centre_server;         // host:port
    std::string centre_certificate;    // the file to trust it by, from the player's folder on
    std::string centre_key;
    std::string centre_gid;
    std::string centre_aid;
    std::string centre_time;
    std::string centre_bulletin_uid;

    // --- the content server ---
    std::string cdn_address;                   // of the packages
    std::vector<std::string> content_roots;    // up to four, of the asset manager; each ends in "/"
    std::string noticePopupUrl;                // the page of news that the lobby shows

    // --- the game server's neighbours ---
    uint16_t relay_port = 0;      // UDP, at the game server's address
    std::string notice_broker;    // the host that the banner's notices come from; empty: none
    uint16_t notice_port = 0;

    // --- how long the game waits ---
    float relay_request_seconds = 0;    // before and between the requests for its own address
    float players_seconds = 0;          // for the other players of a match
    float lost_seconds = 0;             // for any message of the game server
    float move_seconds = 0;             // for sign-in or relay, after a move to another server
    float socket_pause_seconds = 0;     // between two looks at a closed connection

    // --- for the local server alone ---
    std::string listen_address;
    std::string served_folder;    // that it gives out as content; empty: what the build has packed
    uint16_t web_port = 0;        // 0: any free one
    uint16_t centre_port = 0;
    uint16_t game_port = 0;
    std::string server_id;
    int32_t max_user = 0;
    float idle_seconds = 0;                 // then a connection that brings no request is closed
    bool is_open = false;                   // else players get the bulletin
    std::vector<std::string> white_list;    // user ids; empty: everybody
    std::string bulletin_title;
    std::string bulletin_time;
    std::string bulletin_text;
    bool has_tutorial = false;    // else whoever signs in has finished it
    int32_t race_track = 0;       // the index of the track that all rooms get; 0: one is drawn

    // --- how long its game server waits ---
    float sign_in_seconds = 0;      // for a new connection to sign in
    float ping_seconds = 0;         // between two pings
    float silence_seconds = 0;      // for any sign of life
    float match_seconds = 0;        // for six players, before computer drivers take the seats
    float udp_seconds = 0;          // for the UDP address of a player who seeks others
    float room_list_seconds = 0;    // between two lists for those who are to join
    float join_seconds = 0;         // for the members of a match, once its room is made
    float ready_seconds = 0;        // when all are ready
    float room_seconds = 0;         // for all to be ready
    float loading_seconds = 0;      // for all to load the track, once one has
    float countdown_seconds = 0;    // for the host to end the countdown
    float retire_seconds = 0;       // after the first goal
    float report_seconds = 0;       // then, for the last reports
    float result_seconds = 0;       // while the result is shown

    // The player has set front_web_server: the game starts no server of its own.
    bool hasNamedServer = false;
    // Not the usual one: games that join need the same.
    bool hasNamedRelayPort = false;
};
}    // namespace game
