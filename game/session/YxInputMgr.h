// Decides every frame whether the interface accepts touches and keys. Passes the back key to the
// screens and, if they don't use it, to the scene.
#pragma once

#include "engine/object/Component.h"

namespace game
{
class YxInputMgr : public engine::Component
{
    COMPONENT(YxInputMgr, engine::Component)

public:
    static YxInputMgr* Get() { return s_Instance.Get(); }
    bool IsInputEnabled() const { return m_IsInputEnabled; }

protected:
    void OnCreate() override { s_Instance = this; }
    void Frame(float seconds) override;

private:
    void UpdateInput();
    void HandleBackButtonEvent() const;

    inline static engine::Handle<YxInputMgr> s_Instance;

    bool m_IsInputEnabled = true;
};
}    // namespace game
