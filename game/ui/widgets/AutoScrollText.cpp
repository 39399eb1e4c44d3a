/*
 * Types a text into the label with a routine that wakes each frame and compares real time with the
 * time of the next character. Play stores the text, delay and callback, then restarts the routine.
 * m_ScrollState is shared with callers, who can change it to cut the typing short.
 */
#include "game/ui/widgets/AutoScrollText.h"

#include "engine/base/Text.h"
#include "engine/object/World.h"

namespace game
{
DESCRIBE(AutoScrollText, Type)

void AutoScrollText::Init()
{
    if (Label())
        Label()->SetText("");
    _delayTime = 0;
    m_ScrollState = eScrollState::None;
}

void AutoScrollText::Play(const std::string& textKey, float delayTime, engine::Callback<> complete)
{
    UILocalizedLabel* const label = Get<UILocalizedLabel>();
    assert(label && "AutoScrollText needs a UILocalizedLabel on its object");
    _onComplete = std::move(complete);
    // Types a placeholder if there is no text, because dialogs wait until the typing ends.
    label->SetText(textKey.empty() ? "?" : textKey);
    // Reads the text back from the label, because the label may show a translation instead of the
    // key.
    SetText(label->Text(), delayTime);
    Stop(&AutoScrollText::Type);    // otherwise, two routines would write to the same label
    Start(&AutoScrollText::Type);
}

void AutoScrollText::SetText(const std::string& text, float delayTime)
{
    // Splits the text into whole characters, so that Type can cut it anywhere without breaking a
    // multi-byte one.
    _text = engine::ToCharacters(text);
    _delayTime = delayTime;
}

glm::vec2 AutoScrollText::GetPrintedSize(const std::string& msg)
{
    if (!Label())
        return glm::vec2(0);
    Label()->SetText(msg);
    return Label()->PrintedSize();
}

engine::Routine AutoScrollText::Type()
{
    // Leaves without calling _onComplete, which is why Play never passes on an empty key.
    if (_text.empty())
        co_return;
    const engine::Clock& clock = engine::World::Get().Time();
    m_ScrollState = eScrollState::Run;
    Label()->SetText("");
    double nextLetterTime = clock.RealTime() + _delayTime;
    for (size_t shown = 0; shown < _text.size();)
    {
        // Reveals at most one step per frame, so a delay shorter than a frame types one character
        // per frame.
        if (clock.RealTime() >= nextLetterTime)
        {
            shown = NextShownCount(shown);
            Label()->SetText(engine::FromCharacters(_text.substr(0, shown)));
            nextLetterTime = clock.RealTime() + _delayTime;
        }
        if (m_ScrollState == eScrollState::Oneshot || m_ScrollState == eScrollState::End)
        {
            Label()->SetText(engine::FromCharacters(_text));
            break;
        }
        co_await engine::NextFrame();
    }
    m_ScrollState = eScrollState::End;
    // Calls a copy, because the callback may play the next text, which replaces _onComplete.
    const engine::Callback<> complete = _onComplete;
    complete();
}

size_t AutoScrollText::NextShownCount(size_t shown) const
{
    // Steps over a whole tag, so that half a tag never shows. In "[ff0000]Hi", 0 becomes 8, then
    // 9. A '[' without a closing bracket counts as a plain character.
    const size_t tagEnd = _text[shown] == '[' ? _text.find(']', shown) : _text.npos;
    return (tagEnd == _text.npos ? shown : tagEnd) + 1;
}
}    // namespace game
