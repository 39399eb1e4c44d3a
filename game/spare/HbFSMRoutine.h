// A component with a state machine. Each state has a routine: "WaitState" for State::Wait.
#pragma once

#include "engine/object/Component.h"
#include "engine/reflect/Enum.h"
#include "game/spare/logs/DBG.h"

namespace game
{
template <engine::DescribedEnum T> class HbFSMRoutine : public engine::Component
{
public:
    T State() const { return m_State; }
    T PrevState() const { return m_PrevState; }

    void InitState(T state)
    {
        SetState(state);
        NextState();
    }
    // Doesn't start or stop any routine.
    void SetState(T state)
    {
        DBG::Info("SetState : {0} -> {1}", engine::EnumName(m_PrevState),
                  engine::EnumName(m_State));
        m_PrevState = std::exchange(m_State, state);
    }
    void NextState() { Start(RoutineName()); }
    void StopState() { Stop(RoutineName()); }

private:
    std::string RoutineName() const { return engine::EnumName(m_State) + "State"; }

    T m_PrevState{};
    T m_State{};
};
}    // namespace game
