// Content that the game loads by name, such as textures, models and sounds.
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

    // The file's name without folder or extension, in its original case.
    const std::string& Name() const { return m_Name; }
    void SetName(std::string name) { m_Name = std::move(name); }

private:
    std::string m_Name;
};

// A kind of asset: which files contain it, and how to read them. Each asset class has a static
// function Kind():
//     static const AssetKind& Kind();    // { "picture", {".png"}, &ReadImage }
struct AssetKind
{
    const char* name;                       // for log messages
    std::vector<std::string> extensions;    // with the dot, preferred one first
    // Logs and returns null if the file is damaged.
    std::shared_ptr<Asset> (*read)(const std::string& path);
};
}    // namespace engine
