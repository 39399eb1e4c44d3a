/*
 * Runs the clips of one loaded model through a single routine. A request goes through
 * PlayAnimation, which drops it if no model is active or the clip is already current, and
 * otherwise replaces the running routine with Play. Play waits until the clip has had its time and
 * then requests the next one. m_CurrentAnimationName ties this together: it blocks repeats and
 * marks the show clip, and it must be cleared before the same clip can start again.
 */
#include "game/showroom/YxDisplayModel.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/widget/touch/TouchArea.h"
#include "game/core/text/UtilEnum.h"

namespace game
{
DESCRIBE(YxDisplayModel, showAnimation, hideAnimation, defaultAnimation, idleSwitchTime, m_Shadow,
         Play)

void YxDisplayModel::CheckContent(engine::FieldReader& file) const
{
    // Compares clip names instead of enum values, because two values can stand for one clip:
    // Vehicle_Greeting and Character_Greeting1 are both described as "Greeting1".
    if (GetAnimationName(showAnimation) == GetAnimationName(defaultAnimation))
        file.ReportProblem(
            "showAnimation and defaultAnimation are the same clip, so the model can't be turned");
}

void YxDisplayModel::OnCreate()
{
    m_DefaultAnimationName = GetAnimationName(defaultAnimation);
    m_ShowAnimationName = GetAnimationName(showAnimation);
    m_HideAnimationName = GetAnimationName(hideAnimation);
}

// --- the model ---

bool YxDisplayModel::IsActive() const
{
    return m_DisplayModel && m_DisplayModel->IsActiveInTree() && m_Animation;
}

bool YxDisplayModel::SetModel(engine::SceneObject& model)
{
    engine::ClipPlayer* const clips = model.Get<engine::ClipPlayer>();
    if (!clips)
    {
        engine::Warn(model.Name() + " can't play clips, so it isn't shown");
        model.DestroyNow();
        return false;
    }
    // The old model goes only after the new one has proved to have a ClipPlayer, so a failed call
    // leaves the old one in place. The qualified name skips overrides in derived classes.
    YxDisplayModel::DestroyLoadedModel();
    m_DisplayModel = model;
    m_Animation = clips;
    if (m_Shadow)
        m_Shadow->SetActive(model.Parent() == &Object());
    return true;
}

void YxDisplayModel::DestroyLoadedModel()
{
    StopAnimation();
    if (m_DisplayModel)
        m_DisplayModel->DestroyNow();
    if (m_Shadow)
        m_Shadow->SetActive(false);
}

void YxDisplayModel::CacheParticleEffect()
{
    // The effect belongs to the loaded model, so it must be looked up again after a model change.
    // It is stopped here because Play starts it for the show clip.
    m_CachedEffect =
        m_DisplayModel ? m_DisplayModel->GetInSubtree<engine::ParticleSystem>() : nullptr;
    if (!m_CachedEffect)
        return;
    m_CachedEffect->Clear();
    m_CachedEffect->Stop();
}

void YxDisplayModel::SetTouchBox(const glm::vec3& centre, const glm::vec3& size)
{
    engine::TouchBox* const existing = Get<engine::TouchBox>();
    engine::TouchBox& box = existing ? *existing : Object().Add<engine::TouchBox>();
    box.centre = centre;
    box.size = size;
}

void YxDisplayModel::SetTransformInfo(const TransformInfo& pose)
{
    if (!IsModelLoaded())
        return;
    Object().SetLocalPosition(pose.Position);
    Object().SetLocalEuler(pose.Rotation);
}

void YxDisplayModel::HideModel()
{
    Object().SetLocalPosition(HiddenPosition);
    // Also clears the current name, so the same clip can start again when the model returns.
    StopAnimation();
}

// --- clips ---

std::string YxDisplayModel::GetAnimationName(DisplayAnimationType type) const
{
    return UtilEnum::GetString(type);
}

void YxDisplayModel::PlayAnimation(DisplayAnimationType type, bool doBlend)
{
    PlayAnimation(GetAnimationName(type), doBlend);
}

void YxDisplayModel::PlayDefaultAnimation(bool doBlend)
{
    PlayAnimation(m_DefaultAnimationName, doBlend);
}

void YxDisplayModel::PlayAnimation(const std::string& name, bool doBlend)
{
    if (!IsActive() || name == m_CurrentAnimationName)
        return;
    StopAllRoutines();
    Start(&YxDisplayModel::Play, name, doBlend);
}

engine::Routine YxDisplayModel::Play(std::string name, bool doBlend)
{
    // Set before the check below, so PlayAnimation drops repeated requests for a missing clip. No
    // default clip follows a missing one.
    m_CurrentAnimationName = name;
    if (!m_Animation->Has(name))
    {
        engine::WarnOnce("No animation! " + m_DisplayModel->Name() + " has no clip " + name);
        co_return;
    }

    // PauseAnimation leaves a clip at speed 0, which would otherwise last.
    m_Animation->SetSpeed(name, 1);
    if (doBlend)
        m_Animation->CrossFade(name, m_CrossFadeDuration);
    else
        m_Animation->Play(name);
    if (m_CachedEffect)
    {
        m_CachedEffect->Clear();
        m_CachedEffect->Stop();
        if (IsShowing())
            m_CachedEffect->Play();
    }

    const bool isDefault = name == m_DefaultAnimationName;
    // The default clip gets idleSwitchTime, whatever its own length. After a show clip of 1.5
    // seconds and the initial 4 seconds of the default clip, the idle clip is due at 5.5 seconds.
    const float seconds = isDefault ? idleSwitchTime : m_Animation->Length(name);
    co_await engine::Seconds(seconds);
    // Either call can reach PlayAnimation, which stops all routines, including this one, so no
    // further step may follow.
    if (isDefault)
        PlayIdleAnimation();
    else
        PlayDefaultAnimation(true);
}

void YxDisplayModel::PauseAnimation(DisplayAnimationType type)
{
    const std::string name = GetAnimationName(type);
    if (!IsActive() || !m_Animation->Has(name))
        return;
    m_Animation->Play(name);
    m_Animation->SetSpeed(name, 0);
}

void YxDisplayModel::StopAnimation()
{
    m_CurrentAnimationName.clear();
    StopAllRoutines();
}
}    // namespace game
