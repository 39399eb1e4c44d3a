#include "engine/content/Content.h"

#include "engine/base/Log.h"
#include "engine/storage/Files.h"

#include <set>

namespace engine
{
namespace
{
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
std::filesystem::path s_Folder = "content";
int64_t s_ReadCount = 0;

using Key = std::pair<const AssetKind*, std::string>;

// A damaged file is remembered as none, and told of once.
std::map<Key, std::shared_ptr<Asset>>& Loaded()
{
    static std::map<Key, std::shared_ptr<Asset>> loaded;
    return loaded;
}

// Names without a file: some callers ask in every frame.
std::set<Key>& Missing()
{
    static std::set<Key> missing;
    return missing;
}
}    // namespace

bool StaysInside(const std::string& name)
{
    if (name.empty() || name.find('\\') != std::string::npos ||
        name.find('\0') != std::string::npos)
        return false;
    const std::filesystem::path path(name);
    return path.is_relative() && std::find(path.begin(), path.end(), "..") == path.end();
}

void Content::SetFolder(std::filesystem::path folder)
{
    s_Folder = std::move(folder);
    Loaded().clear();
    Missing().clear();
}

const std::filesystem::path& Content::Folder()
{
    return s_Folder;
}

std::optional<std::filesystem::path> Content::FindFile(const AssetKind& kind,
                                                       const std::string& name)
{
    if (!StaysInside(name))
        return std::nullopt;
    std::error_code ignored;
    const std::filesystem::path asWritten = s_Folder / name;
    for (const std::string& extension : kind.extensions)
    {
        if (asWritten.extension() == extension &&
            std::filesystem::is_regular_file(asWritten, ignored))
            return asWritten;
        std::filesystem::path file = asWritten;
        file += extension;
        if (std::filesystem::is_regular_file(file, ignored))
            return file;
    }
    return std::nullopt;
}

std::shared_ptr<Asset> Content::Load(const AssetKind& kind, const std::string& name,
                                     bool tellIfMissing)
{
    if (name.empty())
        return nullptr;
    const Key key(&kind, name);
    if (const auto known = Loaded().find(key); known != Loaded().end())
        return known->second;

    const std::optional<std::filesystem::path> file =
        Missing().contains(key) ? std::nullopt : FindFile(kind, name);
    if (!file)
    {
        Missing().insert(key);
        if (tellIfMissing)
            WarnOnce(name + " load failed");
        return nullptr;
    }
    std::shared_ptr<Asset> asset = kind.read(file->string());
    ++s_ReadCount;
    if (asset)
        asset->SetName(file->stem().string());
    return Loaded()[key] = asset;
}

std::vector<std::string> Content::List(const AssetKind& kind, const std::string& folder)
{
    std::vector<std::string> names;
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(s_Folder / folder, missing))
    {
        const std::string extension = entry.path().extension().string();
        if (std::ranges::find(kind.extensions, extension) != kind.extensions.end())
            names.push_back((std::filesystem::path(folder) / entry.path().stem()).string());
    }
    std::ranges::sort(names);
    return names;
}

std::vector<std::shared_ptr<Asset>> Content::AllLoaded(const AssetKind& kind)
{
    std::vector<std::shared_ptr<Asset>> all;
    for (const auto& [key, asset] : Loaded())
        if (key.first == &kind && asset)
            all.push_back(asset);
    return all;
}

int64_t Content::ReadCount()
{
    return s_ReadCount;
}

void Content::ReleaseUnused()
{
    std::erase_if(Loaded(),
                  [](const auto& entry) { return entry.second && entry.second.use_count() == 1; });
    Missing().clear();
}

const AssetKind& TextAsset::Kind()
{
    static const AssetKind kind{"text",
                                {".txt", ".json"},
                                [](const std::string& path)
                                {
                                    std::optional<std::string> text = ReadFile(path);
                                    if (!text)
                                        Warn(path + ": can't be read");
                                    else if (text->starts_with(ByteOrderMark))
                                        text->erase(0, ByteOrderMark.size());
                                    return std::shared_ptr<Asset>(
                                        text ? std::make_shared<TextAsset>(std::move(*text))
                                             : nullptr);
                                }};
    return kind;
}
}    // namespace engine
