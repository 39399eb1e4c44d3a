// Three, two, one and the start sign, with their sounds. The sign fades out at the end of its
// animation.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxIngameUIStartCount : public engine::Component
{
    COMPONENT(YxIngameUIStartCount, engine::Component)

public:
    void ShowCount(float secondsLeft);
    void ShowGo(bool shown) { GoStart->SetActive(shown); }
    // After two seconds, hides the start sign and stops listening to events.
    engine::Routine Cor_ShowCountEnd();

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override { StopListening(); }

private:
    void ShowDigit(int digit);    // 0 hides all digits
    void StopListening();

    std::vector<engine::Handle<engine::SceneObject>> m_CountdownObj;    // for the digits 1, 2 and 3
    engine::Handle<engine::SceneObject> GoStart;
};
}    // namespace game
