// Corrects the checksums of Ogg pages. Otherwise, almost all generated pages would be rejected.
#pragma once

#include <ogg/ogg.h>

#include <string>
#include <string_view>

inline std::string WithCorrectChecksums(std::string_view bytes)
{
    constexpr size_t HeaderSize = 27;    // followed by one length byte per segment
    std::string file(bytes);
    for (size_t at = file.find("OggS"); at != file.npos; at = file.find("OggS", at + 1))
    {
        if (at + HeaderSize > file.size())
            break;
        auto* const page = reinterpret_cast<uint8_t*>(file.data() + at);
        const size_t segments = page[HeaderSize - 1];
        size_t bodySize = 0;
        for (size_t i = 0; i < segments && at + HeaderSize + i < file.size(); ++i)
            bodySize += page[HeaderSize + i];
        if (at + HeaderSize + segments + bodySize > file.size())
            continue;
        ogg_page whole{page, long(HeaderSize + segments), page + HeaderSize + segments,
                       long(bodySize)};
        ogg_page_checksum_set(&whole);
    }
    return file;
}
