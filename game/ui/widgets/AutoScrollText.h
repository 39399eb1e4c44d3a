// A typewriter effect: reveals the text of its object's label character by character, even while
// the game is paused. A colour tag counts as one character.
#pragma once

#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
class AutoScrollText : public engine::Component
{
    COMPONENT(AutoScrollText, engine::Component)

public:
    // Setting Oneshot or End makes the whole text appear in the next frame. Paused has no effect.
    DESCRIBED_NESTED_ENUM(eScrollState, None, Run, Paused, End, Oneshot)

    void Play(const std::string& textKey, float delayTime, engine::Callback<> complete = {});
    void SetText(const std::string& text, float delayTime);    // doesn't start typing
    void Init();

    eScrollState ScrollState() const { return m_ScrollState; }
    void SetState(eScrollState state) { m_ScrollState = state; }

    engine::Label* Label() const { return Get<engine::Label>(); }
    glm::vec2 GetPrintedSize(const std::string& msg);    // also changes the label's text

protected:
    void OnCreate() override { Init(); }

private:
    engine::Routine Type();
    size_t NextShownCount(size_t shown) const;

    std::u32string _text;
    float _delayTime = 0;    // seconds per character
    engine::Callback<> _onComplete;
    eScrollState m_ScrollState = eScrollState::None;
};
}    // namespace game
