/*
 * Builds the settings in layers: the content folder's file, then the player's file, then the
 * arguments, each overwriting single fields of the one before. All layers go through Set, which
 * finds the field by name and records whether certain settings were overridden. Read checks ranges
 * only after the last layer, so a bad value in an early layer can still be replaced. The first
 * error ends the reading, and the half-filled settings are dropped.
 */
#include "game/protocol/ServerSettings.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "game/protocol/Packed.h"
#include "game/protocol/ParseQuietly.h"
#include "game/protocol/StrictFields.h"
#include "game/protocol/web/Encrypt.h"

namespace game
{
// The two override flags aren't listed, so a file or argument that names them is refused as
// unknown.
DESCRIBE(ServerSettings, front_web_server, publisher_private_key, client_game_id, password,
         live_mode, use_sdk, create_new_id, centre_server, centre_certificate, centre_key,
         centre_gid, centre_aid, centre_time, centre_bulletin_uid, listen_address, web_port,
         centre_port, game_port, server_id, max_user, idle_seconds, is_open, white_list,
         bulletin_title, bulletin_time, bulletin_text, relay_port, notice_broker, notice_port,
         has_tutorial, race_track, sign_in_seconds, ping_seconds, silence_seconds, match_seconds,
         udp_seconds, room_list_seconds, join_seconds, ready_seconds, room_seconds, loading_seconds,
         countdown_seconds, retire_seconds, report_seconds, result_seconds, relay_request_seconds,
         players_seconds, lost_seconds, move_seconds, socket_pause_seconds, cdn_address,
         content_roots, noticePopupUrl, served_folder)

namespace
{
constexpr char FileName[] = "Servers.json";
constexpr float MaxIdleSeconds = 24 * 60 * 60;

// Returns false so that callers can log and fail in one statement.
bool LogInvalidSetting(std::string_view source, const std::string& why)
{
    engine::LogError(engine::Format("{0}: {1}", source, why));
    return false;
}

// `setField` writes the value and returns false if it doesn't fit the field. The messages contain
// the name but not the value, since some settings are secret. A flag once set stays set through
// later calls.
bool Set(ServerSettings& settings, const std::string& name, std::string_view source, auto setField)
{
    const engine::Field* const field = ServerSettings::StaticClass().FindField(name);
    if (!field)
        return LogInvalidSetting(source, "unknown setting " + name);
    if (!setField(*field))
        return LogInvalidSetting(source, "invalid value for " + name);
    settings.isServerOverridden |= name == "front_web_server";
    settings.isRelayPortOverridden |= name == "relay_port";
    return true;
}

bool SetFromFile(ServerSettings& settings, const std::filesystem::path& file)
{
    // An unreadable file becomes empty text, which isn't valid JSON, so it fails here like a
    // malformed one.
    const engine::Json json = ParseQuietly(engine::ReadFile(file).value_or(""));
    if (!json.IsObject())
        return LogInvalidSetting(file.string(), "not a readable JSON object");
    for (const auto& member : json.Members())
        if (!Set(settings, member.first, file.string(),
                 [&](const engine::Field& field)
                 { return SetField(field, &settings, member.second); }))
            return false;
    return true;
}

bool SetFromArgument(ServerSettings& settings, const std::string& argument)
{
    // Only the first "=" separates, so a value may contain more: "password=a=b" sets "a=b".
    const size_t equals = argument.find('=');
    if (equals == std::string::npos)
        return LogInvalidSetting("--set", "expected name=value");
    return Set(settings, argument.substr(0, equals), "--set",
               [&](const engine::Field& field)
               { return SetFieldFromText(field, &settings, argument.substr(equals + 1)); });
}
}    // namespace

std::optional<ServerSettings> ServerSettings::Read(std::span<const std::string> overrides)
{
    ServerSettings settings;
    if (!SetFromFile(settings, engine::Content::Folder() / "Configs" / FileName))
        return std::nullopt;
    // Set has also raised these flags for the values in the content folder's file. They must count
    // only what the player's file and the arguments change, so they are cleared between the
    // layers.
    settings.isServerOverridden = settings.isRelayPortOverridden = false;

    // The player's file is optional, but if it exists it must be valid. Without the test,
    // SetFromFile would fail for every player who has none.
    if (engine::FileExists(OwnFile()) && !SetFromFile(settings, OwnFile()))
        return std::nullopt;
    for (const std::string& argument : overrides)
        if (!SetFromArgument(settings, argument))
            return std::nullopt;

    // The length is checked after the hyphens are removed, because that is the form CipherKey
    // returns.
    if (const size_t size = settings.CipherKey().size(); size != YxNetwork::Encrypt::KeySize)
    {
        LogInvalidSetting(
            "publisher_private_key",
            engine::Format("has {0} bytes without its \"-\", but the cipher needs {1}", size,
                           YxNetwork::Encrypt::KeySize));
        return std::nullopt;
    }
    if (settings.idle_seconds <= 0 || settings.idle_seconds > MaxIdleSeconds)
    {
        LogInvalidSetting("idle_seconds", "must be above 0 and at most a day");
        return std::nullopt;
    }
    return settings;
}

std::filesystem::path ServerSettings::OwnFile()
{
    return engine::PersistentFolder() / FileName;
}

std::string ServerSettings::CipherKey() const
{
    std::string key = publisher_private_key;
    std::erase(key, '-');
    return key;
}

// The default path is /content/packages, without a slash at the end, unlike the one from
// PatchRoot.
std::string ServerSettings::PackageAddress() const
{
    return cdn_address.empty() ? "http://" + front_web_server + PackedFolders::UrlPath +
                                     PackedFolders::PackagesFolder
                               : cdn_address;
}

// Indexes wrap around: with four roots, index 5 gives the root at index 1. The test for an empty
// list also prevents a division by zero.
std::string ServerSettings::PatchRoot(size_t index) const
{
    return content_roots.empty() ? "http://" + front_web_server + PackedFolders::UrlPath +
                                       PackedFolders::PatchFolder + "/"
                                 : content_roots[index % content_roots.size()];
}

std::string ServerSettings::NoticePageUrl() const
{
    return noticePopupUrl.empty() ? "http://" + front_web_server + NoticePagePath : noticePopupUrl;
}

// An absolute path in the setting would replace the player's folder, as is usual for the path
// operator "/".
std::filesystem::path ServerSettings::CentreCertificateFile() const
{
    return engine::PersistentFolder() / centre_certificate;
}
}    // namespace game
