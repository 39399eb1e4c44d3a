#include "engine/content/Content.h"

#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace engine
{
namespace
{
std::filesystem::path s_Folder = "content";

// By kind and name. Content that failed to load is remembered as none, and told of once.
std::map<std::pair<const AssetKind*, std::string>, std::shared_ptr<Asset>>& Loaded()
{
    static std::map<std::pair<const AssetKind*, std::string>, std::shared_ptr<Asset>> loaded;
    return loaded;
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
    const auto key = std::make_pair(&kind, name);
    if (const auto known = Loaded().find(key); known != Loaded().end())
        return known->second;

    const std::optional<std::filesystem::path> file = FindFile(kind, name);
    if (!file)
    {
        if (tellIfMissing)
            WarnOnce(name + " load failed");
        return nullptr;
    }
    std::shared_ptr<Asset> asset = kind.read(file->string());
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

void Content::ReleaseUnused()
{
    std::erase_if(Loaded(),
                  [](const auto& entry) { return entry.second && entry.second.use_count() == 1; });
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
                                    return std::shared_ptr<Asset>(
                                        text ? std::make_shared<TextAsset>(std::move(*text))
                                             : nullptr);
                                }};
    return kind;
}
}    // namespace engine
