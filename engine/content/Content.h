// Finds content by name. A name is a case-sensitive path below the content folder; its extension is
// optional ("CSV/c_GlobalText"). Loaded assets are kept until ReleaseUnused.
#pragma once

#include "engine/base/MainThread.h"
#include "engine/content/Asset.h"

#include <filesystem>
#include <functional>
#include <optional>

namespace engine
{
class Content
{
public:
    // The folder to search for names that no mounted source has.
    static void SetFolder(std::filesystem::path folder);
    static const std::filesystem::path& Folder();

    // The asset, or null if it is missing or damaged, which is logged once for each name. An empty
    // name returns null without a message.
    template <class T> static std::shared_ptr<T> Load(const std::string& name)
    {
        return std::static_pointer_cast<T>(Load(T::Kind(), name, true));
    }

    // Like Load, but doesn't log a missing asset.
    template <class T> static std::shared_ptr<T> Find(const std::string& name)
    {
        return std::static_pointer_cast<T>(Load(T::Kind(), name, false));
    }

    // Loads the asset at the start of the next frame, and passes it to `callback`; null if it is
    // missing or damaged.
    template <class T>
    static void LoadLater(std::string name, std::function<void(std::shared_ptr<T>)> callback)
    {
        RunOnMainThread([name = std::move(name), callback = std::move(callback)]
                        { callback(Load<T>(name)); });
    }

    static std::shared_ptr<Asset> Load(const AssetKind& kind, const std::string& name,
                                       bool logIfMissing);

    // The file with this name. Null if there is none, or if the name points outside the content
    // folder.
    static std::optional<std::filesystem::path> FindFile(const AssetKind& kind,
                                                         const std::string& name);

    // The names of all files of a kind directly in a folder, in alphabetical order.
    static std::vector<std::string> List(const AssetKind& kind, const std::string& folder);

    static std::vector<std::shared_ptr<Asset>> AllLoaded(const AssetKind& kind);
    static int64_t ReadCount();    // number of assets read since the program started

    static void ReleaseUnused();
};

// True for a relative path that can't leave its folder: it has no ".." and no backslashes. Use this
// to check names from tables and files.
bool IsSafeRelativePath(const std::string& name);

class TextAsset : public Asset
{
public:
    explicit TextAsset(std::string text) : m_Text(std::move(text)) {}
    const std::string& Text() const { return m_Text; }

    static const AssetKind& Kind();

private:
    std::string m_Text;
};
}    // namespace engine
