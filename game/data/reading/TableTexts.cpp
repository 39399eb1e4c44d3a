/*
 * Fetches texts as copies, so callers hold no asset. Loading goes through the content system,
 * except in FindBuiltInText, which reads files from the content folder itself.
 */
#include "game/data/reading/TableTexts.h"

#include "engine/content/Content.h"
#include "engine/storage/Files.h"

using engine::Content;
using engine::TextAsset;

namespace game::TableTexts
{
static std::optional<std::string> TextOf(const std::shared_ptr<TextAsset>& asset)
{
    return asset ? std::optional(asset->Text()) : std::nullopt;
}

std::optional<std::string> Load(const std::string& path)
{
    return TextOf(Content::Load<TextAsset>(path));
}

std::optional<std::string> LoadTable(const std::string& name)
{
    return Load("Tables/" + name);
}

std::optional<std::string> FindBuiltInText(const std::string& path)
{
    const engine::AssetKind& kind = TextAsset::Kind();
    // The path comes without an extension, so the extensions of text assets are tried in order.
    // The first existing file decides the result, even if reading it fails.
    for (const std::string& extension : kind.extensions)
        if (const auto file = Content::Folder() / (path + extension);
            engine::IsSafeRelativePath(path) && engine::FileExists(file))
            return TextOf(std::static_pointer_cast<TextAsset>(kind.read(file.string())));
    return std::nullopt;
}

std::vector<NamedText> LoadAll(const std::string& package)
{
    std::vector<NamedText> texts;
    // Texts that fail to load are left out.
    for (const std::string& path : Content::List(TextAsset::Kind(), package))
        if (const auto asset = Content::Load<TextAsset>(path))
            texts.push_back({asset->Name(), asset->Text()});
    return texts;
}
}    // namespace game::TableTexts
