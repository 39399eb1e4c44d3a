// What the frame of the interface needs of parts that stand above it. Each does nothing until the
// real one takes its place.
#pragma once

#include "engine/base/Callback.h"
#include "engine/reflect/Enum.h"

#include <memory>

namespace engine
{
class Widget;
}

namespace game
{
class MenuUI;

enum class SceneType : int32_t
{
    None = -1,
    Global,
    Title,
    Lobby,
    Tutorial_speed,
    Tutorial_item,
    Ingame = 1000
};
DESCRIBE_ENUM(SceneType, None, Global, Title, Lobby, Tutorial_speed, Tutorial_item, Ingame)

// Whoever changes scenes keeps the type and calls the lists.
struct SceneChanges
{
    SceneType CurSceneType = SceneType::None;
    engine::CallbackList<SceneType, SceneType> PreloadListeners;      // the coming, the previous
    engine::CallbackList<SceneType, SceneType> LoadedListeners;       // the loaded, the previous
    engine::CallbackList<SceneType, SceneType> PreUnloadListeners;    // the leaving, the current
    engine::CallbackList<> ChangeSceneCompleteListeners;
};

// The strip above all menus, as they see it. Show sets it as the menu's row says, and comes after
// the menu's Initialize.
class TaskBar
{
public:
    virtual ~TaskBar() = default;
    virtual void Show(MenuUI& menu) {}                      // which has come to the top
    virtual void SetTitleText(const std::string& key) {}    // an empty one changes nothing
    virtual void ShowBackButton(bool show) {}
    virtual void EnableTaskbarEffects(bool enable) {}
    virtual void OnEquipItemChange() {}    // the profile button shows the new driver
    virtual engine::Widget* RightAnchor() const { return nullptr; }    // purse and options
};

class NoticeReceiver
{
public:
    virtual ~NoticeReceiver() = default;
    virtual std::string GetMessage() { return {}; }    // takes the oldest; empty if there is none
};

struct UINeighbours
{
    inline static SceneChanges scenes;
    inline static std::shared_ptr<TaskBar> taskBar = std::make_shared<TaskBar>();
    inline static std::shared_ptr<NoticeReceiver> notices = std::make_shared<NoticeReceiver>();
};
}    // namespace game
