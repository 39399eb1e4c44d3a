// Plays a script. Its fingers and keys go through Input, like a player's.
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
    // Receives one line naming the failed step and the reason, or an empty string on success.
    using EndCallback = std::function<void(const std::string& failure)>;

    // Starts in the next frame and outlives all scenes. `onEnd` is called once, even if the game
    // ends before the script. The stage must exist until then.
    static void Play(Script script, engine::Stage& stage, std::filesystem::path pictureFolder,
                     EndCallback onEnd);

protected:
    void OnDestroy() override;

private:
    engine::Routine PlayAll();
    engine::Routine PlayStep();
    void End(const std::string& whyFailed);
    const ScriptStep& Step() const { return m_Script.steps[m_Step]; }

    engine::Routine AwaitNoObstacle();
    engine::Routine AwaitTouchable(const WidgetQuery* widget);
    engine::Routine AwaitImmediateUiButton();
    engine::Routine Hold();
    engine::Routine Slide(const WidgetQuery* to);
    engine::Routine Release();
    engine::Routine TurnMouseWheel();
    engine::Routine Type();
    engine::Routine PressKeys();
    engine::Routine Resize();
    engine::Routine TakePicture();
    engine::Routine Film();
    void SaveScreenshot(const std::string& name) const;
    glm::vec2& FingerPosition();

    Script m_Script;
    engine::Stage* m_Stage = nullptr;
    std::filesystem::path m_Pictures;
    EndCallback m_OnEnd;

    size_t m_Step = 0;
    bool m_IsWatching = false;    // whether the script has asked to draw every frame
    // Returns what still blocks the current wait, or an empty string.
    std::function<std::string()> m_Obstacle;
    glm::vec2 m_Pixel{0};                  // where the awaited widget can be touched
    std::map<int, glm::vec2> m_Fingers;    // positions of the fingers that are down
};
}    // namespace game
