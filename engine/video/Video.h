// A video file: Theora in Ogg, optionally with a Vorbis sound track.
#pragma once

#include "engine/content/Asset.h"

namespace engine
{
class Video : public Asset
{
public:
    explicit Video(std::string file) : m_File(std::move(file)) {}

    // The content of the file. Errors in it are only found when the video is decoded.
    const std::string& File() const { return m_File; }

    static const AssetKind& Kind();

private:
    std::string m_File;
};
}    // namespace engine
