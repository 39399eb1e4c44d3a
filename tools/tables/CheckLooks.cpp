/*
 * Looks up the icons, pictures, models, animation clips and camera presets behind rows of the
 * server's tables and of some of the game's. Needs carries the table and row into the warnings,
 * and a failed look-up is reported without ending the run. Cars, drivers and tracks come first,
 * then the tables that need just an icon or pictures. Where a model can't be found, its clips
 * aren't checked.
 */
#include "tools/tables/CheckLooks.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/render/Texture.h"
#include "game/core/GameConstants.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/YxTrackData.h"
#include "game/player/YxItemData.h"
#include "game/showroom/CameraTransformConfig.h"
#include "game/ui/config/SpriteAtlasConfig.h"
#include "server/store/Tables.h"

namespace game
{
namespace
{
using namespace GameConstants::Models;
using engine::SceneObject;

// Clips that the default bone model must have; the models of the separate parts aren't checked for
// them.
constexpr const char* CarClips[] = {"DrivingNormal", "Greeting1",   "GarageStand1",
                                    "ChangeParts1",  "ChangeBody1", "ChangeTire1"};
// Each of these is needed twice, as it stands and with W added: Idle1 and Idle1W.
constexpr const char* DriverClips[] = {"Stand", "Idle1", "Idle2", "Greeting1", "Change"};
constexpr const char* DriverCameraPresets[] = {"ShopZoom_SelectCharacter", "ShopZoom_InCharacter",
                                               "ShopZoom_OutCharacter"};

// Warns if an icon, picture, model or clip that a table row needs is missing.
class Needs
{
public:
    Needs(std::string_view table, int32_t row)
        : m_TableAndRow(engine::Format("{0}, {1}", table, row))
    {
    }

    void Expect(bool isThere, std::string_view kind, std::string_view name) const
    {
        if (!isThere)
            engine::Warn(engine::Format("{0}: there is no {1} {2}", m_TableAndRow, kind, name));
    }
    void Icon(const std::string& name) const
    {
        // If the atlas config itself can't be loaded, each icon counts as missing.
        const auto atlases = engine::Content::Load<SpriteAtlasConfig>("SpriteAtlasConfig");
        Expect(atlases && atlases->GetAtlas(name), "icon", name);
    }
    void Picture(const char* folder, const std::string& name) const
    {
        Expect(engine::Content::FindFile(engine::Texture::Kind(), folder + name).has_value(),
               "picture", name);
    }
    // Returns null after reporting a missing model, so callers can skip checks that need one. For
    // car parts the look-up is enough; for drivers and the bone, the caller goes on to check the
    // clips of the instance.
    const SceneObject* DisplayModel(const char* folder, const std::string& model) const
    {
        const auto found =
            engine::Content::Find<engine::Template>(std::string(folder) + DisplayModelPath + model);
        Expect(found != nullptr, "display model", model);
        return found ? engine::Instantiate(found) : nullptr;
    }
    void Clip(const SceneObject& model, const std::string& name) const
    {
        // A model without a ClipPlayer fails for each clip.
        const auto* const player = model.Get<engine::ClipPlayer>();
        Expect(player && player->Has(name), "display clip", name);
    }

private:
    std::string m_TableAndRow;
};

// Takes any table whose rows have an `index` and an `icon`.
template <class Rows> void CheckIcons(std::string_view table, const Rows& rows)
{
    for (const auto& row : rows)
        Needs(table, row.index).Icon(row.icon);
}

void CheckCars(const YxCSVCarParts& parts, const server::Tables& tables)
{
    const Needs boneNeeds(parts.Name(), DefaultVehicleBone);
    if (const SceneObject* const bone =
            boneNeeds.DisplayModel(VehicleModelPath, "Bone" + std::to_string(DefaultVehicleBone)))
        for (const char* const clip : CarClips)
            boneNeeds.Clip(*bone, clip);

    const auto check = [&](std::string_view table, const auto& rows, eVehicleParts type)
    {
        CheckIcons(table, rows);
        // A server row without a part of that type is skipped here, since CheckServerTables has
        // already reported it.
        for (const auto& row : rows)
            if (const tagCarPartsInfo* const part = parts.GetValue(type, row.index))
                Needs(table, row.index).DisplayModel(VehicleModelPath, part->s_Model);
    };
    check("Server/car", tables.cars, eVehicleParts::BODY);
    check("Server/spoiler", tables.spoilers, eVehicleParts::SPOILER);
    check("Server/tire", tables.tires, eVehicleParts::WHEEL);
    CheckIcons("Server/car_set", tables.carSets);
}

void CheckDrivers(const YxCSVCharacter& drivers, const server::Tables& tables)
{
    const CameraTransformConfig presets = CameraTransformConfig::Load();
    for (const auto& row : tables.characters)
    {
        const Needs needs("Server/character", row.index);
        // The icon and picture names come from the item class, not straight from the row's
        // columns.
        const YxCharacterItemData item(row);
        needs.Icon(item.Icon());
        needs.Icon(item.ProfileIcon());
        needs.Picture("Sprites/Portraits/", item.RewardIcon());

        for (const std::string family : DriverCameraPresets)
        {
            // The name is the family plus the id: driver 3 gives ShopZoom_SelectCharacter3.
            const std::string name = family + std::to_string(row.index);
            const auto key = CameraTransformConfig::ParseKey(name);
            if (key)    // drivers without presets of their own use the third driver's
                needs.Expect(presets.GetTransInfo(*key), "preset", name);
        }

        const tagCharacter* const driver = drivers.GetValue(row.index);
        // An id that the game's table lacks gives no driver, and then neither the model nor its
        // clips are checked.
        if (const SceneObject* const model =
                driver ? needs.DisplayModel(CharacterModelPath, driver->s_Model) : nullptr)
            for (const std::string clip : DriverClips)
            {
                needs.Clip(*model, clip);
                needs.Clip(*model, clip + "W");
            }
    }
}

void CheckTracks()
{
    for (const YxTrackData& track : YxTrackData::LoadLocal())
    {
        const Needs needs("Configs/Maps", track.Index());
        needs.Icon(track.TrackIcon());
        needs.Icon(track.TrackMinimpap());
        needs.Picture("", track.TrackLoadingImage());
    }
}
}    // namespace

void CheckLooks(const YxCSVDataPool& game, const server::Tables& tables)
{
    // Stays alive during all the checks below, in which DisplayModel creates instances of models.
    const engine::World modelWorld;
    CheckCars(game.IfCarParts, tables);
    CheckDrivers(game.IfCharacter, tables);
    CheckTracks();
    CheckIcons("Server/shop", tables.shop);
    // Chips and skills are taken from the game's tables, so the warning names the game's table
    // instead of a server one.
    for (const tagEquipMent& chip : game.IfEquipMent.data())
        Needs(game.IfEquipMent.Name(), chip.i_Code).Icon(chip.s_Icon);
    for (const TagSkill& skill : game.IfSkill.data())
        Needs(game.IfSkill.Name(), skill.Code).Icon(skill.Icon);
    for (const auto& row : tables.chests)
    {
        const YxChestItemData chest(row);
        // A chest needs two pictures, closed and open.
        for (const std::string& picture : {chest.CloseIcon(), chest.OpenIcon()})
            Needs("Server/chest", row.index).Picture("Sprites/Chests/", picture);
    }
}
}    // namespace game
