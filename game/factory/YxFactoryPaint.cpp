/*
 * Paints karts by replacing the materials of their renderers, and reloads vehicle textures.
 * Bodywork is recognised by a fragment in material or object names, so each paint is applied as a
 * renamed copy that keeps this mark. SetVehiclePaints covers the whole kart, while SetVehiclePaint
 * handles the spoiler and its other surfaces. Both finish by refreshing the material list in
 * VehicleVisuals. The texture functions are different: they change shared materials in place.
 */
#include "game/factory/YxFactory.h"

#include "game/assets/ResourceLoader.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/device/Folders.h"
#include "game/core/logs/YxLog.h"
#include "game/data/HbItemDB.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/YxGlobals.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
namespace
{
constexpr const char* PaintFolder = "Materials/Paint/";
constexpr const char* Bodywork = "_BB";    // marks bodywork in the names of materials and objects

bool Contains(const std::string& name, std::string_view fragment)
{
    return name.find(fragment) != std::string::npos;
}

// Finds a paint's material. Tries the version for races (only if `isForRace`), then the one for
// display, then the common one.
std::shared_ptr<Material> FindPaint(int paintId, bool isForRace)
{
    const std::string name =
        HbItemDB::Instance().GetItemDB(paintId, KEY_ITEMDB::s_MaterialName).Text();
    constexpr const char* Versions[] = {"Play/Material/", "Display/Material/", "Material/"};
    // A race kart tries all three folders in order. For a display kart, the subspan starts at
    // index 1 and so leaves out "Play/Material/".
    for (const char* version : std::span(Versions).subspan(isForRace ? 0 : 1))
        if (auto paint = ResourceLoader::Find<Material>(std::string(PaintFolder) + version + name))
            return paint;
    return nullptr;
}

// Returns a copy that PaintBodywork recognises as bodywork when the kart is painted again.
std::shared_ptr<Material> CopyAsBodywork(const Material& paint)
{
    // Renaming the found material itself would affect everything else that uses it. The check
    // below keeps the suffix from being added twice.
    const std::shared_ptr<Material> copy = paint.Copy();
    if (!Contains(copy->Name(), Bodywork))
        copy->SetName(copy->Name() + Bodywork);
    return copy;
}

// Returns false if the renderer has no bodywork.
bool PaintBodywork(Renderer& renderer, const std::shared_ptr<Material>& paint)
{
    bool isPainted = false;
    // A renderer can mix bodywork with other materials, so only the matching slots are replaced.
    // The new paint must have the mark in its name, or the next call wouldn't find these slots.
    for (size_t slot = 0; slot < renderer.MaterialCount(); ++slot)
        if (Contains(renderer.SharedMaterial(slot)->Name(), Bodywork))
        {
            renderer.SetMaterial(paint, slot);
            isPainted = true;
        }
    return isPainted;
}

// Updates the vehicle's list of materials, so that code that changes the look of the bodywork uses
// the new paint.
void UpdateMaterialList(const SceneObject& vehicle)
{
    if (auto* const visuals = vehicle.Get<VehicleVisuals>())
        visuals->m_ListModelMaterial = YxGameGlobals::GetObjectMaterials(&vehicle);
}

// Returns the path of a body's own material without the suffix for the surface, such as "_BB".
std::string MaterialPathPrefix(const tagCarPartsInfo& body)
{
    // For material index 7, the path ends in "Play/Materials/7_P" during a race and in
    // "DisPlay/Materials/7" otherwise. With the suffix for bodywork, the first becomes "7_P_BB".
    const std::string index = std::to_string(body.i_MaterialIndex);
    return GetModelPathForLocale() + (YxGameGlobals::m_ScriptGM ? "Play/Materials/" + index + "_P"
                                                                : "DisPlay/Materials/" + index);
}

void ReloadTextures(const SceneObject* object, bool skinned)
{
    if (!object)
        return;
    // Collects the components of the object and its direct children only; deeper descendants keep
    // their textures.
    std::vector<Component*> candidates = object->Components();
    for (const SceneObject* child : object->Children())
        std::ranges::copy(child->Components(), std::back_inserter(candidates));
    for (const Component* candidate : candidates)
    {
        const auto* const renderer = dynamic_cast<const MeshRenderer*>(candidate);
        // Skips renderers of the other kind, so that each call handles either skinned or plain
        // meshes, never both.
        if (!renderer || (dynamic_cast<const SkinnedRenderer*>(renderer) != nullptr) != skinned)
            continue;
        for (size_t slot = 0; slot < renderer->MaterialCount(); ++slot)
        {
            // Changes the shared material, so that everything that uses it gets the new texture.
            const auto material = std::const_pointer_cast<Material>(renderer->SharedMaterial(slot));
            const auto currentTexture = material->GetTexture("_MainTex");
            const auto loaded = currentTexture
                                    ? ResourceLoader::Load<Texture>(GetVehicleTextureForLocale() +
                                                                    currentTexture->Name())
                                    : nullptr;
            // A material without a main texture, or whose texture has no counterpart in the
            // vehicle folder, stays as it is.
            if (!loaded)
                continue;
            if (skinned)
                YxLog::Nor("In Change Texture");
            material->SetTexture("_MainTex", loaded);
        }
    }
}
}    // namespace

Colour YxFactory::GetColor(int paintId)
{
    // Prefers the race version of the paint, even when the colour is shown in a menu.
    const std::shared_ptr<Material> paint = FindPaint(paintId, true);
    return paint ? paint->GetColour() : Colour{1, 1, 1, 1};
}

void YxFactory::SetVehiclePaints(const SceneObject& vehicle, int paintId, DqPlayerType playerType)
{
    const std::shared_ptr<Material> found = FindPaint(paintId, playerType != DqPlayerType::DISPLAY);
    if (!found)
        return;
    // One copy serves all the bodywork of this kart. Inactive renderers are included below, so
    // that parts which are shown later have the new paint, too.
    const std::shared_ptr<Material> paint = CopyAsBodywork(*found);
    for (Renderer* renderer : vehicle.GetAllInSubtree<Renderer>(Search::WithInactive))
        PaintBodywork(*renderer, paint);
    // Must follow the painting, because the list is gathered from the materials that the kart has
    // at that moment.
    UpdateMaterialList(vehicle);
}

void YxFactory::SetSwapPaint(int slot)
{
    constexpr int SwapPaintId = 20908088;
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Does nothing outside a race or before there is a player manager.
    if (!YxGlobals::PlayerM || !master)
        return;
    if (const YxVehicleBase* const car = master->GetVehicleFromPlayerSlotID(slot))
        SetVehiclePaints(car->Object(), SwapPaintId, car->GetPlayerType());
}

void YxFactory::SetVehiclePaint(const YxVehicleBase& vehicle, std::span<const int> partIds)
{
    const auto* const visuals = vehicle.Get<VehicleVisuals>();
    const auto* const nodes = visuals ? visuals->m_ItemObjectCtrl.Get() : nullptr;
    // Needs the complete list of ids, since the paint is read from its own slot, and a kart whose
    // visuals know the spoiler's node.
    if (!nodes || !nodes->SpoilerRoot || partIds.size() < size_t(eVehicleParts::END))
        return;
    const int paintId = partIds[size_t(eVehicleParts::PAINT)];
    // The body is looked up only for paint 0. From here on, a non-null body means that its own
    // paint is used.
    const tagCarPartsInfo* const body =
        paintId == 0
            ? YxCSVDataPool::Init().IfCarParts.GetValue(eVehicleParts::BODY, partIds.front())
            : nullptr;
    if (paintId == -1 || (paintId == 0 && !body))
        return;
    const std::string path =
        body ? MaterialPathPrefix(*body) : PaintFolder + std::to_string(paintId);
    // The two sources name bodywork differently. Paint 5 uses "Materials/Paint/5" without a
    // suffix, whereas a body's own material needs "_BB". The other surfaces take a suffix in both
    // cases, such as "Materials/Paint/5_Dq".
    const auto found = ResourceLoader::Load<Material>(body ? path + Bodywork : path);
    if (!found)
        return;

    const std::shared_ptr<Material> paint = CopyAsBodywork(*found);
    for (Renderer* renderer : nodes->SpoilerRoot->GetAllInSubtree<Renderer>(Search::WithInactive))
    {
        const std::string& name = renderer->Object().Name();
        if (Contains(name, Bodywork))
        {
            // The object's name marks it as bodywork even if none of its materials does. In that
            // case the paint is set without looking for a matching slot.
            if (!PaintBodywork(*renderer, paint))
                renderer->SetMaterial(paint);
        }
        else if (const char* const surface = Contains(name, "_Dq")   ? "_Dq"
                                             : Contains(name, "_BI") ? "_BI"
                                                                     : nullptr)
        {
            // If the paint has no material for this surface, the current one remains.
            if (const auto material = ResourceLoader::Load<Material>(path + surface))
                renderer->SetMaterial(material);
        }
    }
    UpdateMaterialList(vehicle.Object());
}

void YxFactory::ChangeMeshRendererMaterials(const SceneObject* object)
{
    ReloadTextures(object, false);
}

void YxFactory::ChangeSkinedMeshRendererMaterials(const SceneObject* object)
{
    ReloadTextures(object, true);
}
}    // namespace game
