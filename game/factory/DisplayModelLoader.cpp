/*
 * Assembles menu models from resources and the CSV tables. A kart starts as a bone, to which
 * AddParts attaches the body, then the spoiler, then the wheels; spoiler and wheels need nodes
 * found through the body. AddParts reports failure by returning false, and LoadDisplayVehicle then
 * destroys the partial kart. A finished kart gets its parent at the end. A driver is a single
 * model, with a default for unknown ids.
 */
#include "game/factory/DisplayModelLoader.h"

#include "game/assets/ResourceLoader.h"
#include "game/core/GameConstants.h"
#include "game/core/logs/Log.h"
#include "game/data/YxCSVDataPool.h"
#include "game/presentation/kart/YxVehicleItemObjectContainer.h"
#include "game/presentation/kart/effects/YxNewEffect.h"
#include "game/vehicle/YxVehicleBoneObjectContainer.h"

namespace game::DisplayModelLoader
{
using namespace GameConstants::Models;
using engine::Keep;
using engine::SceneObject;

namespace
{
SceneObject* Make(const char* folder, const std::string& model, SceneObject* parent,
                  Keep keep = Keep::LocalPlacement)
{
    return ResourceLoader::Instantiate(std::string(folder) + DisplayModelPath + model,
                                       DisplayModelBundleID, parent, keep);
}

// Can still return null, if the table has no row for DefaultVehicleIndex either.
const tagCarPartsInfo* RowOrDefault(eVehicleParts part, int index)
{
    const YxCSVCarParts& table = YxCSVDataPool::Init().IfCarParts;
    const tagCarPartsInfo* const row = table.GetValue(part, index);
    return row ? row : table.GetValue(part, DefaultVehicleIndex);
}

template <class Container> Container& GetOrAdd(SceneObject& object)
{
    Container* const existing = object.Get<Container>();
    return existing ? *existing : object.Add<Container>();
}

void AddWheel(const std::string& model, SceneObject* disc, const SceneObject* wheelMarker,
              char side)
{
    // A missing disc, marker or model skips this wheel without failing the kart.
    SceneObject* const wheel = disc && wheelMarker ? Make(VehicleModelPath, model, disc) : nullptr;
    if (!wheel)
        return;
    wheel->SetPosition(wheelMarker->Position());
    wheel->SetRotation(wheelMarker->Rotation());
    wheel->SetLocalScale(wheelMarker->LocalScale());
    // Keeps the children whose names end in this corner's side letter: for a disc ending in L, a
    // child ending in R goes, and so does one with no such ending.
    for (SceneObject* const child : wheel->Children())
        if (!child->Name().ends_with(side))
            child->DestroyNow();
}

bool AddParts(SceneObject& bone, const VehicleParts& parts)
{
    auto& boneNodes = GetOrAdd<YxVehicleBoneObjectContainer>(bone);
    // The container may already hold the node; the path search is for one that doesn't.
    if (!boneNodes.BodyKeyRoot)
        boneNodes.BodyKeyRoot = bone.FindPath(BodyKeyRootPath);
    SceneObject* const body =
        LoadVehiclePart(eVehicleParts::BODY, parts.Body, boneNodes.BodyKeyRoot.Get());
    if (!body)
    {
        Log::All.PrintError("LoadVehicleBody for {0} failed", parts.Body);
        return false;
    }

    auto& bodyNodes = GetOrAdd<YxVehicleItemObjectContainer>(*body);
    // The path includes the body's name, so the body must be loaded first and keep its name until
    // here.
    if (!bodyNodes.SpoilerRoot)
        bodyNodes.SpoilerRoot = bone.FindPath(body->Name() + "B" + SpoilerRootPath);
    // LoadVehiclePart returns null for a null parent, so a missing SpoilerRoot also ends here.
    if (!LoadVehiclePart(eVehicleParts::SPOILER, parts.Spoiler, bodyNodes.SpoilerRoot.Get()))
    {
        Log::All.PrintError("LoadVehicleSpoiler for {0} failed", parts.Spoiler);
        return false;
    }

    const tagCarPartsInfo* const wheel = RowOrDefault(eVehicleParts::WHEEL, parts.Wheel);
    if (!wheel)
        return false;
    int wheelIndex = 0;
    // disc.back() is the side letter. The order of WheelParentPath must agree with the indices of
    // GetWheelPositionObjByIndex, or wheels would land at other corners.
    for (const std::string_view disc : WheelParentPath)
        AddWheel(wheel->s_Model, boneNodes.GetWheelParent(disc),
                 bodyNodes.GetWheelPositionObjByIndex(wheelIndex++), disc.back());
    return true;
}
}    // namespace

// --- karts ---

SceneObject* LoadDisplayVehicle(const VehicleParts& parts, SceneObject* parent)
{
    SceneObject* const bone = LoadVehicleBone(DefaultVehicleBone);
    if (!bone)
    {
        Log::All.PrintError("no bone for vehicle {0}!", DefaultVehicleBone);
        return nullptr;
    }
    if (!AddParts(*bone, parts))
    {
        // Also removes the parts attached so far, since they are below the bone.
        bone->DestroyNow();
        return nullptr;
    }
    // The kart is put together before it has a parent, so the parent's placement doesn't affect
    // the parts made with WorldPlacement.
    if (parent)
        bone->SetParent(parent, Keep::LocalPlacement);
    return bone;
}

SceneObject* LoadDisplayVehicle(int body, int spoiler, int wheel, int paint, SceneObject* parent)
{
    return LoadDisplayVehicle(VehicleParts(body, spoiler, wheel, paint), parent);
}

SceneObject* LoadVehicleBone(int boneIndex)
{
    return Make(VehicleModelPath, "Bone" + std::to_string(boneIndex), nullptr);
}

SceneObject* LoadVehiclePart(eVehicleParts part, int index, SceneObject* parent)
{
    const tagCarPartsInfo* const row = parent ? RowOrDefault(part, index) : nullptr;
    const Keep keep = part == eVehicleParts::SPOILER ? Keep::LocalPlacement : Keep::WorldPlacement;
    SceneObject* const made = row ? Make(VehicleModelPath, row->s_Model, parent, keep) : nullptr;
    if (made)
        for (const YxNewEffect* const effect :
             made->GetAllInSubtree<YxNewEffect>(engine::Search::WithInactive))
            effect->Object().SetActive(false);
    return made;
}

// --- drivers ---

SceneObject* LoadDisplayCharacter(int characterIndex, SceneObject* parent)
{
    SceneObject* const driver = LoadCharacterBone(characterIndex, parent);
    if (!driver)
        Log::All.PrintError("no bone for character {0}!", characterIndex);
    return driver;
}

SceneObject* LoadCharacterBone(int characterIndex, SceneObject* parent)
{
    const tagCharacter* const row = YxCSVDataPool::Init().IfCharacter.GetValue(characterIndex);
    return Make(CharacterModelPath, row ? row->s_Model : DefaultCharacterBoneName, parent);
}
}    // namespace game::DisplayModelLoader
