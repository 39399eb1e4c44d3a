#include "game/factory/YxFactory.h"

#include "engine/render/Renderer.h"
#include "game/assets/ResourceLoader.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/YxVehicleRemoteController.h"

using namespace engine;

namespace game
{
namespace
{
constexpr const char* VehicleModelPath = "Actors/Vehicles/";
constexpr const char* CharacterModelPath = "Actors/Characters/";

std::string PrefabFolder(const char* root, bool isPlayModel)
{
    return std::string(root) + (isPlayModel ? "Play" : "DisPlay") + "/Prefabs/";
}

SceneObject* InstantiatePart(std::span<const int> partIds, eVehicleParts part, bool isPlayModel,
                             SceneObject* parent, Keep keep)
{
    const size_t slot = size_t(part);
    if (!parent || slot >= partIds.size() || partIds[slot] < 1)
        return nullptr;
    const std::string* const model =
        YxCSVDataPool::Init().IfCarParts.GetValueModel(part, partIds[slot]);
    return model ? ResourceLoader::Instantiate(PrefabFolder(VehicleModelPath, isPlayModel) + *model,
                                               parent, keep)
                 : nullptr;
}

// Each wheel is modelled with a tyre for either side, named by its last letter.
void KeepTyresOf(SceneObject& wheel, char side)
{
    const char otherSide = side == 'L' ? 'R' : 'L';
    for (SceneObject* tyre : wheel.Children())
        if (tyre->Name().ends_with(otherSide))
            tyre->DestroyNow();
}

// The discs stand where the body wants its wheels.
void AddWheels(SceneObject& bone, std::span<const int> partIds, bool isPlayModel)
{
    constexpr std::pair<const char*, const char*> Wheels[] = {{"DiscBrakeFL", "WFL"},
                                                              {"DiscBrakeFR", "WFR"},
                                                              {"DiscBrakeRL", "WRL"},
                                                              {"DiscBrakeRR", "WRR"}};
    for (const auto& [discName, placeName] : Wheels)
    {
        SceneObject* const disc = bone.FindBelow(discName);
        const SceneObject* const place = bone.FindBelow(placeName);
        if (!disc || !place)
            continue;
        SceneObject* const wheel =
            InstantiatePart(partIds, eVehicleParts::WHEEL, isPlayModel, disc, Keep::LocalPlacement);
        disc->SetPosition(place->Position());
        disc->SetLocalScale(place->LocalScale());
        if (wheel)
            KeepTyresOf(*wheel, disc->Name().back());
    }
}
}    // namespace

SceneObject* YxFactory::CreateVehicle(std::span<const int> partIds, DqPlayerType playerType)
{
    const bool isPlayModel = playerType != DqPlayerType::DISPLAY;
    std::vector<int> ids(partIds.begin(), partIds.end());
    ids.resize(5);
    const auto& bodies = YxCSVDataPool::Init().IfCarParts;
    if (ids[0] <= 0 || !bodies.GetValue(eVehicleParts::BODY, ids[0]))
        ids[0] = m_ConstDefaultBodyPartsIndex;

    SceneObject* const bone =
        Instantiate(LoadVehicleBone(m_ConstDefaultBodyPartsIndex, isPlayModel));
    if (!bone)
        return nullptr;
    for (Renderer* hull : bone->GetAllInSubtree<Renderer>(Search::WithInactive))
        if (hull->Object().Name() == "Collision")
            hull->SetEnabled(false);

    InstantiatePart(ids, eVehicleParts::BODY, isPlayModel, bone->FindBelow("BodyKeyRoot"),
                    Keep::WorldPlacement);
    InstantiatePart(ids, eVehicleParts::SPOILER, isPlayModel, bone->FindBelow("M_Spoiler_C1"),
                    Keep::LocalPlacement);
    AddWheels(*bone, ids, isPlayModel);

    // It looks for the nodes of the finished model.
    bone->Add<YxVehicleRemoteController>();
    return bone;
}

std::shared_ptr<Template> YxFactory::LoadVehicleBone(int boneId, bool isPlayModel)
{
    return ResourceLoader::Load<Template>(PrefabFolder(VehicleModelPath, isPlayModel) + "Bone" +
                                          std::to_string(boneId));
}

// --- drivers ---

std::shared_ptr<Template> YxFactory::LoadCharacterBone(int boneId, bool isPlayModel)
{
    const tagCharacter* const character = YxCSVDataPool::Init().IfCharacter.GetValue(boneId);
    return character ? ResourceLoader::Load<Template>(
                           PrefabFolder(CharacterModelPath, isPlayModel) + character->s_Model)
                     : nullptr;
}

SceneObject* YxFactory::CreateCharacter(int topId, SceneObject* parent)
{
    const HbItemDB& items = HbItemDB::Instance();
    const bool wearsOther = topId > 0 && items.Contains(topId, KEY_ITEMDB::i_OverrideBone);
    const int boneId =
        wearsOther ? items.GetItemDB(topId, KEY_ITEMDB::i_OverrideBone).Int() : topId;
    const bool isPlayModel = YxGameGlobals::m_ScriptGM != nullptr;
    SceneObject* const driver = Instantiate(LoadCharacterBone(boneId, isPlayModel), parent);
    if (driver)
        driver->SetLayer(m_LayerCharacter);
    return driver;
}

// --- paint ---

static std::shared_ptr<Material> FindPaint(int paintId)
{
    const std::string name =
        HbItemDB::Instance().GetItemDB(paintId, KEY_ITEMDB::s_MaterialName).Text();
    for (const char* folder :
         {"Materials/Paint/Play/Material/", "Materials/Paint/Display/Material/",
          "Materials/Paint/Material/", "Actors/Vehicles/Play/Materials/"})
        if (std::shared_ptr<Material> paint = Content::Find<Material>(folder + name))
            return paint;
    return nullptr;
}

void YxFactory::SetVehiclePaints(const SceneObject& vehicle, int paintId)
{
    const std::shared_ptr<Material> paint = FindPaint(paintId);
    if (!paint)
        return;
    for (Renderer* renderer : vehicle.GetAllInSubtree<Renderer>(Search::WithInactive))
        for (size_t slot = 0; slot < renderer->MaterialCount(); ++slot)
            if (const auto worn = renderer->SharedMaterial(slot); worn && worn->IsPaint())
                renderer->SetMaterial(paint, slot);
}

Colour YxFactory::GetColor(int paintId)
{
    const std::shared_ptr<Material> paint = FindPaint(paintId);
    return paint ? paint->GetColour() : Colour{1, 1, 1, 1};
}
}    // namespace game
