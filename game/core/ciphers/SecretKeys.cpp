#include "game/core/ciphers/SecretKeys.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "game/protocol/ciphers/Bytes.h"

#include <cstdlib>

namespace game::SecretKeys
{
namespace
{
struct KeyFormat
{
    size_t randomBytes;    // length of a new key, before it is encoded as Base64
    bool (*isValid)(std::string_view key);
};

std::optional<std::string> ReadKeyFromEnvironment(const std::string& name, const KeyFormat& format)
{
    const std::string variable = "KARTS_" + name;
    const char* const key = std::getenv(variable.c_str());
    if (!key || !*key)
        return std::nullopt;
    if (format.isValid(key))
        return key;
    engine::WarnOnce(variable + " isn't a valid key, this device's own key is used");
    return std::nullopt;
}

std::optional<std::string> ReadKeyFromFile(const std::filesystem::path& file,
                                           const KeyFormat& format)
{
    if (!engine::FileExists(file))
        return std::nullopt;
    const std::optional<std::string> text = engine::ReadFile(file);
    const std::string key(engine::Trim(text.value_or("")));
    if (format.isValid(key))
        return key;
    if (text)
        engine::Warn(file.string() + " contains no valid key; it is kept as " +
                     engine::RenameDamaged(file) + ", and a new key is generated");
    else
        engine::Warn(file.string() + " can't be read, another key is used until the game ends");
    return std::nullopt;
}

std::string FindOrCreateKey(const std::string& name, const KeyFormat& format)
{
    if (const std::optional<std::string> key = ReadKeyFromEnvironment(name, format))
        return *key;

    struct StoredKey
    {
        std::string key;
        bool isStored = false;
    };
    static std::map<std::filesystem::path, StoredKey> all;
    const std::filesystem::path file = engine::PersistentFolder() / "Keys" / name;
    StoredKey& known = all[file];
    if (known.key.empty())
    {
        const std::optional<std::string> storedKey = ReadKeyFromFile(file, format);
        known = {storedKey ? *storedKey : ToBase64(RandomBytes(format.randomBytes)),
                 engine::FileExists(file)};    // prevents an unreadable file from being overwritten
    }
    // If the key couldn't be stored, for example on a full disk, each call tries again, so that
    // anything encrypted with the key stays readable.
    if (!known.isStored)
        known.isStored = engine::WriteFile(file, known.key);    // readable only by its owner
    if (!known.isStored)
        engine::WarnOnce(file.string() +
                         " can't be written, its key lasts only until the game ends");
    return known.key;
}

bool IsBase64Key(std::string_view key)
{
    return FromBase64(key).value_or(Bytes()).size() == 16;
}

bool IsTextKey(std::string_view key)
{
    return key.size() == 16 &&
           std::ranges::all_of(key, [](char c) { return c >= ' ' && c <= '~'; });
}
}    // namespace

std::string Base64Key(const std::string& name)
{
    return FindOrCreateKey(name, {16, IsBase64Key});
}

std::string TextKey(const std::string& name)
{
    return FindOrCreateKey(name, {12, IsTextKey});
}
}    // namespace game::SecretKeys
