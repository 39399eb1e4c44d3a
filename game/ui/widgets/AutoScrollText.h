// A typewriter: reveals the text of the label beside it character by character, in real time. A
// colour tag counts as one character.
#pragma once

#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
class AutoScrollText : public engine::Component
{
    COMPONENT(AutoScrollText, engine::Component)

public:
    // Oneshot and End let a running typewriter finish at its next step. Paused doesn't hold it.
    DESCRIBED_NESTED_ENUM(eScrollState, None, Run, Paused, End, Oneshot)

    void Play(const std::string& textKey, float delayTime, engine::Callback<> complete = {});
    void SetText(const std::string& text, float delayTime);    // starts nothing
    void Init();

    eScrollState ScrollState() const { return m_ScrollState; }
    void SetState(eScrollState state) { m_ScrollState = state; }

    engine::Label* Label() const { return Get<engine::Label>(); }
    glm::vec2 GetPrintedSize(const std::string& msg);    // the label shows it from then on

protected:
    void OnCreate() override { Init(); }

private:
    engine::Routine Type();
    size_t AfterNextStep(size_t shown) const;

    std::u32string _text;
    float _delayTime = 0;    // seconds between two characters
    engine::Callback<> _onComplete;
    eScrollState m_ScrollState = eScrollState::None;
};
}    // namespace game
