// Plays a script: its fingers and keys go through Input, as those of a player do.
#pragma once

#include "engine/app/Stage.h"
#include "engine/object/SceneObject.h"
#include "game/script/Script.h"

#include <filesystem>
#include <map>

namespace game
{
class ScriptPlayer : public engine::Component
{
    COMPONENT(ScriptPlayer, engine::Component)

public:
    // Gets one line with the step and what stood in its way; an empty one if all went well.
    using Ending = std::function<void(const std::string& failure)>;

    // Begins in the next frame and outlives all scenes. `atEnd` is called once, also when the game
    // ends before the script does. The stage must live until then.
    static void Play(Script script, engine::Stage& stage, std::filesystem::path pictures,
                     Ending atEnd);

protected:
    void OnDestroy() override;

private:
    engine::Routine PlayAll();
    engine::Routine PlayStep();
    void End(const std::string& whyFailed);
    const ScriptStep& Step() const { return m_Script.steps[m_Step]; }

    engine::Routine Await();
    engine::Routine AwaitTouchable(const WidgetQuery* widget);
    engine::Routine AwaitImmediateButton();
    engine::Routine Hold();
    engine::Routine Slide(const WidgetQuery* to);
    engine::Routine Release();
    engine::Routine TurnWheel();
    engine::Routine Type();
    engine::Routine PressKeys();
    engine::Routine Resize();
    engine::Routine TakePicture();
    engine::Routine Film();
    void StorePicture(const std::string& name) const;
    glm::vec2& Finger();

    Script m_Script;
    engine::Stage* m_Stage = nullptr;
    std::filesystem::path m_Pictures;
    Ending m_AtEnd;

    size_t m_Step = 0;
    bool m_IsWatching = false;                  // beyond the pictures that it takes
    std::function<std::string()> m_Obstacle;    // of the wait that is under way; empty: none
    glm::vec2 m_Pixel{0};                       // that the last wait for a touch has found
    std::map<int, glm::vec2> m_Fingers;         // where those are that are down
};
}    // namespace game
