#include "game/core/logs/CrashReport.h"

#include "engine/base/Text.h"

namespace game
{
namespace
{
std::string ToAscii(std::string_view text)
{
    std::string ascii;
    for (const char32_t character : engine::ToCharacters(text))
        ascii += character < 128 ? static_cast<char>(character) : '?';
    return ascii;
}
}    // namespace

void CrashReport::Upload(const std::string& exception, const std::string& stackTrace)
{
    const std::string& address = UsesDevelopmentServer ? CrashURLQA : CrashURL;
    if (address.empty() || !Post)
        return;
    // The first line is for system information, which isn't sent.
    Post(address, ToAscii("\nException-" + exception + "\r\n" + stackTrace + " \r\n\r\n"));
}
}    // namespace game
