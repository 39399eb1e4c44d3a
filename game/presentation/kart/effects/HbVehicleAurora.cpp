/*
 * Shows an aurora under a parent object and runs its start, idle and end clips in routines. Play
 * creates the aurora and runs Begin, which leaves it idling until Stop or, if played once, goes on
 * to End by itself. End destroys the aurora and then this component. The templates are shared by
 * all instances through one map.
 */
#include "game/presentation/kart/effects/HbVehicleAurora.h"

#include "engine/animation/ClipPlayer.h"
#include "game/assets/ResourceLoader.h"

namespace game
{
DESCRIBE(HbVehicleAurora)

namespace
{
constexpr const char* m_AnimationStartName = "Aurora-Start";
constexpr const char* m_AnimationIdleName = "Aurora-Idle";
constexpr const char* m_AnimationEndName = "Aurora-End";
constexpr float m_ConstPlayOnceTime = 5;    // seconds

// Templates by path. Missing ones are stored as null, so that they aren't looked for again.
std::map<std::string, std::shared_ptr<engine::Template>> ms_DicryAuroraPool;
}    // namespace

engine::SceneObject* HbVehicleAurora::InstantiateAurora(const std::string& path)
{
    // Adds a null entry only if the path is new, so each path is loaded at most once.
    const auto [entry, isNew] = ms_DicryAuroraPool.try_emplace(path);
    if (isNew)
        entry->second = ResourceLoader::Load<engine::Template>(path);
    return engine::Instantiate(entry->second);
}

void HbVehicleAurora::Play(int bodyLevel, engine::SceneObject& parent, bool playsOnce)
{
    if (bodyLevel < 2)
        return;
    // Stops an End that is still waiting, which would otherwise destroy the new aurora and this
    // component.
    StopAllRoutines();
    m_IsEnding = false;
    if (m_RootAurora)
        m_RootAurora->Destroy();
    // Level 12 is limited to 9 and loads "VehicleEffect/Aurora/Aurora9".
    m_RootAurora = InstantiateAurora("VehicleEffect/Aurora/Aurora" +
                                     std::to_string(std::min(bodyLevel, AURORA_MAXCOUNT)));
    if (!m_RootAurora)
        return;
    m_RootAurora->SetParent(&parent, engine::Keep::LocalPlacement);
    m_RootAurora->SetLocalPosition(glm::vec3(0));
    m_RootAurora->SetLocalRotation(engine::NoRotation);
    Run(Begin(playsOnce));
}

void HbVehicleAurora::Stop()
{
    // A second Stop during the end clip would start that clip and its wait again.
    if (!m_RootAurora || m_IsEnding)
        return;
    // Otherwise Begin could wake up and cross-fade to the idle clip during the end clip.
    StopAllRoutines();
    Run(End());
}

engine::Routine HbVehicleAurora::Begin(bool playsOnce)
{
    const engine::Handle<engine::ClipPlayer> clips = m_RootAurora->Get<engine::ClipPlayer>();
    if (!clips)
        co_return;
    clips->Play(m_AnimationStartName);
    co_await engine::Seconds(clips->Length(m_AnimationStartName));
    // The aurora may have been destroyed during the wait, so the handle is checked again.
    if (clips)
        clips->CrossFade(m_AnimationIdleName);
    if (!playsOnce)
        co_return;
    // Counts from the end of the start clip: if that clip lasts 1 second, the end clip begins
    // after 6.
    co_await engine::Seconds(m_ConstPlayOnceTime);
    co_await End();
}

engine::Routine HbVehicleAurora::End()
{
    m_IsEnding = true;
    if (auto* const clips = m_RootAurora ? m_RootAurora->Get<engine::ClipPlayer>() : nullptr)
    {
        clips->CrossFade(m_AnimationEndName);
        co_await engine::Seconds(clips->Length(m_AnimationEndName));
    }
    if (m_RootAurora)
        m_RootAurora->Destroy();
    // Destroys this component, so nothing may follow that uses its members.
    Destroy();
}
}    // namespace game
