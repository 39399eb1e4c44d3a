/*
 * Puts a kart together on a bone from part templates, then adds animators, visuals and effects.
 * AddBody comes first, since the nodes it stores decide where the spoiler, wheels and exhausts go.
 * Nodes are taken from the container component of the bone or body if there is one, and otherwise
 * found by name. Missing parts or nodes are skipped, so later steps check the stored pointers.
 * AddVisuals creates a VehicleVisuals, the component that AddEffects fills in.
 */
#include "game/factory/VehicleAssembly.h"

#include "game/assets/EffectFactory.h"
#include "game/context/HbIngameOptions.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/presentation/kart/animation/ChangingPart.h"
#include "game/presentation/kart/effects/YxNewEffect.h"
#include "game/vehicle/YxVehicleBoneObjectContainer.h"

using namespace engine;

namespace game
{
namespace
{
using BoneNodes = YxVehicleBoneObjectContainer;

// Resets position and rotation but not scale, so the part keeps its own local scale under the
// node.
void AttachAtOrigin(SceneObject& part, SceneObject& node)
{
    part.SetParent(&node, Keep::LocalPlacement);
    part.SetLocalPosition(glm::vec3(0));
    part.SetLocalRotation(NoRotation);
}

// Removes a wheel's tyres for the other side of the kart. Each wheel model contains tyres for both
// sides, marked with L or R at the end of their names.
void RemoveOtherTyres(SceneObject& wheel, char side, bool defersRemoval)
{
    const char otherSide = side == 'L' ? 'R' : 'L';
    // Children without an L or R ending stay on the wheel.
    for (SceneObject* tyre : wheel.Children())
        if (tyre->Name().ends_with(otherSide))
            defersRemoval ? tyre->Destroy() : tyre->DestroyNow();
}

void SwitchOffEffects(const SceneObject& part)
{
    for (const YxNewEffect* effect : part.GetAllInSubtree<YxNewEffect>(Search::WithInactive))
        effect->Object().SetActive(false);
}

template <class Animator> void Animate(SceneObject* part, SceneObject& car)
{
    // Skips a missing part, and one that already has this animator, so repeated calls don't add a
    // second.
    if (part && !part->Get<Animator>())
        part->Add<Animator>().m_ObjectRoot = car;
}

// Creates an exhaust, and makes the names of its standard effects unique by adding a suffix.
SceneObject* MakeExhaust(size_t number)
{
    constexpr const char* Slot = "Z";
    SceneObject* const exhaust = EffectFactory::InstantiateMufflerEffect(Slot);
    if (!exhaust)
        return nullptr;
    exhaust->SetLayerOfAll(m_LayerVehicle);
    // number is the node's index from AddExhausts, not a count of exhausts: an effect at index 7
    // gets the suffix _Z7, at index 0 or 1 just _Z.
    for (SceneObject* each : exhaust->Subtree())
        if (EffectTable::m_OriListOfEffects.contains(each->Name()))
            each->SetName(each->Name() + "_" + Slot + (number >= 2 ? std::to_string(number) : ""));
    return exhaust;
}
}    // namespace

VehicleAssembly::VehicleAssembly(SceneObject& bone)
    : m_Bone(bone), m_BoneNodes(bone.Get<BoneNodes>())
{
    // Covers the renderers present when the assembly is created; parts added later aren't
    // searched.
    for (Renderer* renderer : bone.GetAllInSubtree<Renderer>(Search::WithInactive))
        if (renderer->Object().Name() == "Collision")
            renderer->SetEnabled(false);
}

// --- parts ---

void VehicleAssembly::AddBody(const Part& body)
{
    SceneObject* const root =
        m_BoneNodes ? m_BoneNodes->BodyKeyRoot.Get() : m_Bone.FindBelow("BodyKeyRoot");
    if (!body || !root)
        return;
    m_Body = Instantiate(body, root, Keep::WorldPlacement);
    m_BodyNodes = m_Body->Get<YxVehicleItemObjectContainer>();
    // Null if no name contains _BB; the kart then gets no exhausts and no body renderer.
    m_Bodywork = m_Body->FindBelowContaining("_BB");
}

void VehicleAssembly::AddSpoiler(const Part& spoiler)
{
    // The search by name starts at the bone, which includes the body once AddBody has attached it.
    SceneObject* const root =
        m_BodyNodes ? m_BodyNodes->SpoilerRoot.Get() : m_Bone.FindBelow("M_Spoiler_C1");
    if (!spoiler || !root)
        return;
    m_Spoiler = Instantiate(spoiler);
    AttachAtOrigin(*m_Spoiler, *root);
}

// Moves the brake discs to where the body needs them, and attaches a wheel to each.
void VehicleAssembly::AddWheels(const Part& wheel, const glm::vec3& scale, bool defersTyreRemoval)
{
    for (const std::string corner : {"FL", "FR", "RL", "RR"})
    {
        const std::string discName = "DiscBrake" + corner;
        SceneObject* const disc =
            m_BoneNodes ? m_BoneNodes->GetWheelParent(discName) : m_Bone.FindBelow(discName);
        const SceneObject* const wheelMarker = m_BodyNodes
                                                   ? m_BodyNodes->GetWheelPositionObj(discName)
                                                   : m_Bone.FindBelow("W" + corner);
        if (!disc || !wheelMarker)
            continue;
        // The disc moves before the wheel is attached, because the wheel takes the disc's
        // position. It stays moved even if the wheel can't be made.
        disc->SetPosition(wheelMarker->Position());
        disc->SetLocalScale(wheelMarker->LocalScale());
        SceneObject* const made = Instantiate(wheel);
        if (!made)
            continue;
        AttachAtOrigin(*made, *disc);
        made->SetLocalScale(scale);
        RemoveOtherTyres(*made, corner.back(), defersTyreRemoval);
        // Reached only for corners that got a wheel, so SwitchOffWheelEffects goes through just
        // those discs.
        m_Discs.push_back(disc);
    }
}

void VehicleAssembly::SwitchOffBodyEffects() const
{
    if (m_Body)
        SwitchOffEffects(*m_Body);
}

void VehicleAssembly::SwitchOffWheelEffects() const
{
    for (const SceneObject* disc : m_Discs)
        SwitchOffEffects(*disc);
}

// --- animation and effects ---

void VehicleAssembly::AddPartAnimators(bool animatesBody) const
{
    if (animatesBody)
        Animate<YxVehiclePartAnimBody>(m_Body, m_Bone);
    Animate<YxVehiclePartAnimWing>(m_Spoiler, m_Bone);
}

VehicleVisuals& VehicleAssembly::AddVisuals() const
{
    VehicleVisuals& visuals = m_Bone.Add<VehicleVisuals>();
    // The body's nodes and renderer are read once, here, so the body must be added before this
    // call.
    visuals.m_ItemObjectCtrl = m_BodyNodes;
    if (m_Bodywork)
        visuals.m_BodyRenderer = m_Bodywork->Get<Renderer>();
    visuals.m_ListModelMaterial = YxGameGlobals::GetObjectMaterials(&m_Bone);
    return visuals;
}

void VehicleAssembly::AddEffects(VehicleVisuals& visuals) const
{
    SceneObject* const root =
        m_BoneNodes ? m_BoneNodes->MainRoot.Get() : m_Bone.FindBelow("MainRoot");
    visuals.m_ObjVehicleEffect = EffectFactory::InstantiateBodyEffect(
        HbIngameOptions::CheckUseOption(eINGAME_OPTIONS::USE_DRIFT_EFFECT_SYSTEM));
    // Without a MainRoot the effect hangs directly on the bone.
    if (visuals.m_ObjVehicleEffect)
        visuals.m_ObjVehicleEffect->SetParent(root ? root : &m_Bone);
    visuals.m_VehicleEffect = m_Bone.Add<YxVehicleEffect>();
    AddExhausts(visuals);
}

void VehicleAssembly::AddExhausts(VehicleVisuals& visuals) const
{
    if (!m_Bodywork)
        return;
    // The list is taken before any exhaust is attached, so the loop doesn't visit the new objects.
    // Inactive nodes get no exhaust.
    const std::vector<SceneObject*> nodes = m_Bodywork->Subtree(Search::ActiveOnly);
    for (size_t number = 0; number < nodes.size(); ++number)
    {
        if (nodes[number]->Name().find("M$E1") == std::string::npos)
            continue;
        if (SceneObject* const exhaust = MakeExhaust(number))
        {
            AttachAtOrigin(*exhaust, *nodes[number]);
            visuals.m_ListObjEffectMuffler.push_back(exhaust);
        }
    }
}
}    // namespace game
