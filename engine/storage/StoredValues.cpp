/*
 * Keeps the values of opened files in memory and writes a changed file back as one JSON object.
 * Open reads a file when it is first named and registers it in LoadedFiles; later calls get the
 * same object, so Preferences and SaveStore share one state per file. Set and the deletions change
 * memory and mark the file as changed, and Flush does the writing, either directly or through the
 * static functions that walk LoadedFiles. There is no lock, so callers on several threads must
 * take turns.
 */
#include "engine/storage/StoredValues.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace engine
{
namespace
{
using Json = nlohmann::json;

constexpr const char* PreferencesFile = "Preferences.sav";

std::map<std::filesystem::path, std::unique_ptr<StoredValues>>& LoadedFiles()
{
    static std::map<std::filesystem::path, std::unique_ptr<StoredValues>> files;
    return files;
}

// Normalises the path, so that each file is loaded only once however its name is written.
std::filesystem::path PathOf(const std::string& name)
{
    // Works on the text alone: "a/../b.sav" becomes "b.sav" without a look at the disk, so links
    // and differences in letter case aren't resolved.
    const std::filesystem::path path = (PersistentFolder() / name).lexically_normal();
    // A name such as "Saves/" ends in an empty element, which would keep IsAtOrBelow from matching
    // the files in that folder.
    return path.has_filename() ? path : path.parent_path();
}

// Compares whole path elements, so "Saves2/a.sav" isn't below "Saves". Equal paths match too.
bool IsAtOrBelow(const std::filesystem::path& file, const std::filesystem::path& path)
{
    return std::ranges::mismatch(file, path).in2 == path.end();
}

// Plain JSON distinguishes all types but two: an enum is { "its type": value }, and a float that
// JSON can't represent is { "float": "Infinity" }.
struct ToJson
{
    Json operator()(bool value) const { return value; }
    Json operator()(int32_t value) const { return value; }
    Json operator()(const std::string& value) const { return value; }
    Json operator()(const StoredEnum& value) const { return {{value.type, value.value}}; }
    Json operator()(float value) const
    {
        if (!std::isfinite(value))
            return {{"float", ToText(value)}};
        // Converted directly to double, 0.1f would be written as 0.10000000149011612. Its shortest
        // digits give the double 0.1, which FromJson narrows to the same float. A whole number
        // such as 2 is still a double and is written as 2.0, so it comes back as a float and not
        // as an int32.
        char digits[32];    // the shortest form that reads back as the same number
        const char* const end = std::to_chars(digits, digits + sizeof digits, value).ptr;
        return ParseNumber<double>({digits, end}).value;
    }
};

float FromText(const std::string& text)
{
    constexpr float Infinity = std::numeric_limits<float>::infinity();
    return text == "Infinity" ? Infinity : text == "-Infinity" ? -Infinity : std::nanf("");
}

// Throws for types that ToJson doesn't write.
StoredValue FromJson(const Json& json)
{
    if (json.is_boolean())
        return json.get<bool>();
    if (json.is_number_integer())
        return json.get<int32_t>();
    if (json.is_number_float())
        return json.get<float>();
    // Null and arrays get here too; get throws for them, and the constructor then treats the file
    // as damaged.
    if (!json.is_object())
        return json.get<std::string>();
    if (json.size() != 1)
        throw std::runtime_error("a value has one type");
    const auto member = json.begin();
    return member.key() == "float" ? StoredValue(FromText(member->get<std::string>()))
                                   : StoredEnum{member.key(), member->get<int32_t>()};
}
}    // namespace

StoredValues& StoredValues::Open(const std::string& fileName)
{
    const std::filesystem::path file = PathOf(fileName);
    std::unique_ptr<StoredValues>& values = LoadedFiles()[file];
    if (!values)
        values.reset(new StoredValues(file));
    return *values;
}

// A missing file isn't an error: the object starts empty, and the first Flush after a change
// creates the file.
StoredValues::StoredValues(std::filesystem::path file) : m_File(std::move(file))
{
    if (!FileExists(m_File))
        return;
    const std::optional<std::string> text = ReadFile(m_File);
    // While this is false, Flush refuses to write, so defaults can't replace content that may
    // still be intact on disk.
    m_IsReadable = text.has_value();
    if (!m_IsReadable)
    {
        Warn(m_File.string() + ": can't be read, using defaults; it isn't changed, and "
                               "nothing is saved there until the next start");
        return;
    }
    try
    {
        const Json json = Json::parse(*text);
        // get_ref throws if the top level isn't an object, so a file that holds just a number or a
        // list counts as damaged.
        for (const auto& [key, value] : json.get_ref<const Json::object_t&>())
            m_Values.emplace(key, FromJson(value));
    }
    catch (const std::exception&)
    {
        // Drops the entries read before the error, so that the game gets defaults and not a mix.
        m_Values.clear();
        Warn(m_File.string() + ": damaged, using defaults; it was renamed to " +
             RenameDamaged(m_File));
    }
}

// The pointer survives changes to other keys, because map nodes don't move. It dangles once its
// key is deleted or the file is closed or forgotten.
const StoredValue* StoredValues::Find(const std::string& key) const
{
    const auto found = m_Values.find(key);
    return found == m_Values.end() ? nullptr : &found->second;
}

void StoredValues::Set(const std::string& key, StoredValue value)
{
    // A new entry starts as the bool false, the variant's first type. Without the isNew test,
    // storing false under a new key would look like no change and wouldn't be saved.
    const auto [place, isNew] = m_Values.try_emplace(key);
    if (!isNew && place->second == value)
        return;
    place->second = std::move(value);
    m_HasChanged = true;
}

void StoredValues::Delete(const std::string& key)
{
    // erase has to come first: after an earlier change, the || would otherwise skip it and the key
    // would stay.
    m_HasChanged = m_Values.erase(key) > 0 || m_HasChanged;
}

void StoredValues::DeleteAll()
{
    m_HasChanged = m_HasChanged || !m_Values.empty();
    m_Values.clear();
}

std::vector<std::string> StoredValues::Keys() const
{
    std::vector<std::string> keys;
    for (const auto& [key, value] : m_Values)
        keys.push_back(key);
    return keys;
}

bool StoredValues::Flush()
{
    // True if there was nothing to write, false if changes exist but the file couldn't be read at
    // the start.
    if (!m_HasChanged || !m_IsReadable)
        return !m_HasChanged;
    Json json = Json::object();
    for (const auto& [key, value] : m_Values)
        json[key] = std::visit(ToJson(), value);
    // Invalid UTF-8 in a string is replaced; by default, dump would throw.
    const std::string text = json.dump(1, '\t', false, Json::error_handler_t::replace);
    m_HasChanged = !WriteFile(m_File, text + '\n');
    // After a success, the time is reset, so the next change is due at once. Only FlushDueFiles
    // waits for this time; the other flushes try immediately.
    m_NextTryTime = m_HasChanged ? Clock::now() + std::chrono::seconds(5) : Clock::time_point();
    if (m_HasChanged)
        WarnOnce(m_File.parent_path().string() +
                 " can't be written: changes are kept in memory until the next try");
    return !m_HasChanged;
}

void StoredValues::FlushAll()
{
    for (const auto& [file, values] : LoadedFiles())
        values->Flush();
}

void StoredValues::FlushDueFiles()
{
    for (const auto& [file, values] : LoadedFiles())
        if (values->m_HasChanged && Clock::now() >= values->m_NextTryTime)
            values->Flush();
}

// Changes that can't be written here are lost, and references from Open become invalid.
void StoredValues::CloseAll()
{
    FlushAll();
    LoadedFiles().clear();
}

bool StoredValues::FlushPath(const std::string& name)
{
    const std::filesystem::path path = PathOf(name);
    bool isWritten = true;
    // Flush stands before isWritten in the &&, so one failure doesn't keep the remaining files
    // from being written.
    for (const auto& [file, values] : LoadedFiles())
        if (IsAtOrBelow(file, path))
            isWritten = values->Flush() && isWritten;
    return isWritten;
}

// Discards unsaved changes on purpose: written later, they would overwrite the file that has just
// been replaced or bring back a deleted one.
void StoredValues::ForgetPath(const std::string& name)
{
    const std::filesystem::path path = PathOf(name);
    std::erase_if(LoadedFiles(), [&](const auto& open) { return IsAtOrBelow(open.first, path); });
}

// --- preferences ---

namespace
{
// get_if gives null for another type, so a value stored as int32 isn't converted for GetFloat.
template <class T> T Preference(const std::string& key, T defaultValue)
{
    const StoredValue* const stored = StoredValues::Open(PreferencesFile).Find(key);
    const T* const value = stored ? std::get_if<T>(stored) : nullptr;
    return value ? *value : std::move(defaultValue);
}
}    // namespace

int32_t Preferences::GetInt(const std::string& key, int32_t defaultValue)
{
    return Preference(key, defaultValue);
}
float Preferences::GetFloat(const std::string& key, float defaultValue)
{
    return Preference(key, defaultValue);
}
std::string Preferences::GetText(const std::string& key, std::string defaultValue)
{
    return Preference(key, std::move(defaultValue));
}
void Preferences::SetInt(const std::string& key, int32_t value)
{
    StoredValues::Open(PreferencesFile).Set(key, value);
}
void Preferences::SetFloat(const std::string& key, float value)
{
    StoredValues::Open(PreferencesFile).Set(key, value);
}
void Preferences::SetText(const std::string& key, std::string value)
{
    StoredValues::Open(PreferencesFile).Set(key, std::move(value));
}
bool Preferences::Has(const std::string& key)
{
    return StoredValues::Open(PreferencesFile).Find(key) != nullptr;
}
void Preferences::Delete(const std::string& key)
{
    StoredValues::Open(PreferencesFile).Delete(key);
}
void Preferences::DeleteAll()
{
    StoredValues::Open(PreferencesFile).DeleteAll();
}
bool Preferences::Flush()
{
    return StoredValues::Open(PreferencesFile).Flush();
}

// --- save store ---

bool SaveStore::Has(const std::string& key, const std::string& fileName)
{
    return StoredValues::Open(fileName).Find(key) != nullptr;
}

void SaveStore::Delete(const std::string& key, const std::string& fileName)
{
    StoredValues::Open(fileName).Delete(key);
}

void SaveStore::LogWrongType(const std::string& key, const std::string& fileName)
{
    LogError(fileName + ": " + key + " is stored with another type, using the default");
}
}    // namespace engine
