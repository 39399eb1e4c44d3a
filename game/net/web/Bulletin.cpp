/*
 * Turns the Base64 text of a bulletin into its title, time and main text. Decoded text without an
 * opening brace becomes the title alone; any other text must parse as a JSON object that has
 * content1.
 */
#include "game/net/web/Bulletin.h"

#include "game/core/logs/YxLog.h"
#include "game/protocol/ParseQuietly.h"
#include "game/protocol/ciphers/Bytes.h"

namespace game
{
std::optional<Bulletin> Bulletin::Read(const std::string& base64)
{
    const std::optional<Bytes> bytes = FromBase64(base64);
    if (!bytes)
    {
        engine::LogError("the bulletin isn't valid Base64 and isn't shown");
        return std::nullopt;
    }
    const std::string text(AsText(*bytes));
    YxLog::Nor("content ", text);
    // "Back soon" is returned here as a title with the other two texts empty.
    if (text.find('{') == text.npos)
    {
        YxLog::War("Message : ", text);
        return Bulletin{text, "", ""};
    }

    const engine::Json json = ParseQuietly(text);
    if (!json.IsObject())
    {
        engine::LogError("the bulletin isn't valid JSON and isn't shown");
        return std::nullopt;
    }
    if (!json.Has("content1"))
    {
        engine::Warn("no content1 : " + text);
        return std::nullopt;
    }
    // Logs only the first text that isn't empty: if content1 is empty and content2 isn't, content2
    // is logged.
    for (const char* const member : {"content1", "content2", "content3"})
        if (const std::string content = json[member].LenientText(); !content.empty())
        {
            YxLog::Nor(member, " : ", content);
            break;
        }
    return Bulletin{json["content1"].LenientText(), json["content2"].LenientText(),
                    json["content3"].LenientText()};
}
}    // namespace game
