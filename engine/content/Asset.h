// What the game is given: texts, pictures, models, sounds, templates. Files are asked for by name.
#pragma once

#include <memory>
#include <string>
#include <vector>

namespace engine
{
class Asset
{
public:
    virtual ~Asset() = default;

    // The file's name without folder and extension, with its case.
    const std::string& Name() const { return m_Name; }
    void SetName(std::string name) { m_Name = std::move(name); }

private:
    std::string m_Name;
};

// One kind of asset: which files hold it, and how it is read. A kind is the static function Kind()
// of its class:
//     static const AssetKind& Kind();    // { "picture", {".png"}, &ReadPicture }
struct AssetKind
{
    const char* name;                       // for messages
    std::vector<std::string> extensions;    // with the dot, the best first
    // None when the file is damaged; the reader has said so.
    std::shared_ptr<Asset> (*read)(const std::string& path);
};
}    // namespace engine
