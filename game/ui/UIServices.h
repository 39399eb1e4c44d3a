// What game/ui needs from higher-level code. The defaults do nothing until the real implementations
// replace them.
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

// The scene manager sets CurSceneType and calls the listeners.
struct SceneChanges
{
    SceneType CurSceneType = SceneType::None;
    // Called with the new scene and the old one.
    engine::CallbackList<SceneType, SceneType> PreloadListeners;
    // Called with the new scene and the old one.
    engine::CallbackList<SceneType, SceneType> LoadedListeners;
    // Called with the old scene and the new one.
    engine::CallbackList<SceneType, SceneType> PreUnloadListeners;
    engine::CallbackList<> ChangeSceneCompleteListeners;
};

// The menus' interface to the task bar above them. Show applies the menu's entry in TaskbarConfig,
// and is called after the menu's Initialize.
class TaskBar
{
public:
    virtual ~TaskBar() = default;
    virtual void Show(MenuUI& menu) {}                      // called for the new top menu
    virtual void SetTitleText(const std::string& key) {}    // an empty key is ignored
    virtual void ShowBackButton(bool show) {}
    virtual void EnableTaskbarEffects(bool enable) {}
    virtual void OnEquipItemChange() {}    // shows the new driver on the profile button
    // The widget that holds the money display and the options button.
    virtual engine::Widget* RightAnchor() const { return nullptr; }
};

class NoticeReceiver
{
public:
    virtual ~NoticeReceiver() = default;
    // Removes and returns the oldest notice; empty if there is none.
    virtual std::string GetMessage() { return {}; }
};

struct UIServices
{
    inline static SceneChanges scenes;
    inline static std::shared_ptr<TaskBar> taskBar = std::make_shared<TaskBar>();
    inline static std::shared_ptr<NoticeReceiver> notices = std::make_shared<NoticeReceiver>();
};
}    // namespace game
