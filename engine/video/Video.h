// A film from a file: Theora, with or without a Vorbis sound track, in Ogg.
#pragma once

#include "engine/content/Asset.h"

namespace engine
{
class Video : public Asset
{
public:
    explicit Video(std::string file) : m_File(std::move(file)) {}

    const std::string& File() const { return m_File; }    // as it is: whoever plays it finds faults

    static const AssetKind& Kind();

private:
    std::string m_File;
};
}    // namespace engine
