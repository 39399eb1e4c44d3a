/*
 * Lists parts and drivers from the data tables and builds the chosen kart and driver for viewing.
 * A click on a row passes its key to a Load method, which stores the id, lets Create replace both
 * models and then lists the clips of what was chosen. Clicks on those clips only play them.
 * IsCarUnActive decides whether the driver sits in the visible kart or stands alone, and
 * IsDisplayPath decides which models the factory builds. Frame moves the camera between the driver
 * and CameraOriginPos.
 */
#include "game/devtools/showcase/TestActorManager.h"

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/render/Renderer.h"
#include "engine/widget/layout/ScrollView.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/context/RaceLayers.h"
#include "game/core/logs/YxLog.h"
#include "game/core/scene/Layers.h"
#include "game/data/YxGlobals.h"
#include "game/data/YxLocalization.h"
#include "game/factory/YxFactory.h"
#include "game/net/login/YxLogin.h"
#include "game/presentation/kart/effects/YxCharEffectStart.h"
#include "game/showroom/YxDragRotator.h"

namespace game
{
using namespace engine;

DESCRIBE(TestActorUIContain, OnClick)
DESCRIBE(TestActorManager::Column, anchor, parent)
DESCRIBE(TestActorManager, m_Camera, m_YxDragRotator, m_TraCreateCarPos, m_TraCreateCharPos,
         m_PartColumn, m_DriverColumn, m_ListCarContain, m_ListCharContain, m_UILabelContain,
         m_UILabelMeshVertexCountCar, m_UILabelMeshTrisCountCar, m_UILabelMeshVertexCountChar,
         m_UILabelMeshTrisCountChar, m_UILabelIsDisPlay, m_CarID, m_CarSID, m_CarWID, m_CharID,
         IsCarUnActive, IsDisplayPath, m_CameraFar, IsDisplay, UnActiveCar, IsUnActiveCar)
REQUIRED(TestActorManager, m_Camera, m_YxDragRotator, m_TraCreateCarPos, m_TraCreateCharPos,
         m_UILabelContain, m_UILabelMeshVertexCountCar, m_UILabelMeshTrisCountCar,
         m_UILabelMeshVertexCountChar, m_UILabelMeshTrisCountChar, m_UILabelIsDisPlay)

constexpr float ClipFadeSeconds = 0.25f;
// The part list follows this order, and only these types are checked for missing models.
constexpr std::array ShownParts{eVehicleParts::BODY, eVehicleParts::SPOILER, eVehicleParts::WHEEL};

void TestActorManager::OnStart()
{
    // The scene's camera gives only the direction; the vector's length becomes m_CameraFar. The
    // camera must not start at the driver's position, since a zero vector has no direction. Frame
    // uses this point as the target for moving away.
    CameraOriginPos =
        Normalise(m_Camera->Position() - m_TraCreateCharPos->Position()) * m_CameraFar;
    m_Camera->SetPosition(CameraOriginPos);
    m_YxDragRotator->SetEnabled(true);

    YxAssetManager::CreateIfNotExist(Object());
    YxLocalization::Get().Initialize();
    HbItemDB::Instance().Load();
    // The rows below are made from these tables, so they have to be loaded first.
    YxCSVDataPool& tables = YxCSVDataPool::Init();
    tables.LoadAllData();

    // The key is the id followed by the type: part 12 of type 2 becomes "122". LoadVehicleAni cuts
    // off just the last character, so a type must have a single digit.
    for (const eVehicleParts kind : ShownParts)
        for (const tagCarPartsInfo& part : *tables.IfCarParts.GetDicType(kind))
            AddRow(m_PartColumn, part.s_name, Format("{0}{1}", part.i_code, part.i_car_type),
                   &TestActorManager::LoadVehicleAni);
    for (const tagCharacter& driver : tables.IfCharacter.data())
        AddRow(m_DriverColumn, driver.s_Name, std::to_string(driver.i_Code),
               &TestActorManager::LoadCharAni);
}

// --- columns ---

void TestActorManager::AddRow(Column& column, const std::string& text, const std::string& key,
                              RowAction action)
{
    SceneObject& row = *Instantiate(&m_UILabelContain->Object(), column.parent.Get());
    const float height = m_UILabelContain->PrintedSize().y;
    // Uses the number of rows before this one is added: with a height of 30, the third row is
    // placed 60 below the anchor. The row must therefore be stored only after it has been placed.
    row.SetLocalPosition(column.anchor->Position() - Up * height * float(column.rows.size()));
    // The copied label may be inactive in the scene, and its copies with it.
    row.SetActive(true);
    row.Get<Label>()->SetText(text);
    // The copied label's object must also have a TestActorUIContain, as the result isn't checked
    // for null.
    TestActorUIContain& contents = *row.Get<TestActorUIContain>();
    contents.m_string = key;
    contents.m_CallCreate = {this, action};
    column.rows.push_back(row);
}

// Replaces the column's rows with one for each clip. Null clips leave the column empty.
void TestActorManager::ListClips(Column& column, const ClipPlayer* clips, RowAction action)
{
    // The column is emptied before AddRow runs, so the new rows start at the anchor again. Rows of
    // the clip columns only play clips, so none of them is destroyed during its own click.
    for (const Node& row : std::exchange(column.rows, {}))
        row->DestroyNow();
    for (int i = 0; clips && i < clips->ClipCount(); ++i)
        AddRow(column, clips->ClipName(i), clips->ClipName(i), action);
    // The old list may have been scrolled further than the new one reaches.
    if (ScrollView* const view = column.parent->Get<ScrollView>())
        view->ResetPosition();
}

// --- choosing ---

void TestActorManager::LoadVehicleAni(const std::string& key)
{
    const std::array ids{&m_CarID, &m_CarSID, &m_CarWID};
    // For "122" the last digit gives index 1, the spoiler, and the rest gives id 12. An empty key,
    // or a last character other than 1 to 3, changes no id; a character below '1' becomes a huge
    // size_t and fails the same check.
    if (const size_t kind = key.empty() ? ids.size() : size_t(key.back() - '1'); kind < ids.size())
        *ids[kind] = ParseNumber<int>(key.substr(0, key.size() - 1)).value;
    // Create also replaces the driver, but his rows hold clip names and not the old clip player,
    // so they can stay. If it fails, the old rows stay too.
    if (Create())
        ListClips(m_ListCarContain, m_VehicleAnimation.Get(), &TestActorManager::PlayVehicleAni);
}

void TestActorManager::LoadCharAni(const std::string& key)
{
    m_CharID = ParseNumber<int>(key).value;
    if (Create())
        ListClips(m_ListCharContain, m_CharacterAnimation.Get(), &TestActorManager::PlayCharAni);
}

void TestActorManager::IsDisplay()
{
    // Has to change before ReLoad, because the factory calls read it.
    IsDisplayPath = !IsDisplayPath;
    m_UILabelIsDisPlay->SetText(IsDisplayPath ? "Display" : "Play");
    ReLoad();
}

void TestActorManager::ReLoad()
{
    if (!Create())
        return;
    // Both lists are renewed, as the other kind of model may have different clips for the kart and
    // for the driver.
    ListClips(m_ListCarContain, m_VehicleAnimation.Get(), &TestActorManager::PlayVehicleAni);
    ListClips(m_ListCharContain, m_CharacterAnimation.Get(), &TestActorManager::PlayCharAni);
}

void TestActorManager::UnActiveCar()
{
    // The flag has to be switched first, since SetActiveCar applies its new value to the models
    // already there.
    IsUnActiveCar();
    SetActiveCar();
}

// --- models ---

bool TestActorManager::Create()
{
    // Cleared first, so that a failed build doesn't leave the old models' counts on screen.
    for (const auto& label : {m_UILabelMeshVertexCountCar, m_UILabelMeshTrisCountCar,
                              m_UILabelMeshVertexCountChar, m_UILabelMeshTrisCountChar})
        label->SetText("");
    // The driver goes first because he may be a child of the kart. Both are gone before the new
    // models are built, so after a failure the old ones don't come back.
    for (auto* const model : {&m_CharacterAnimation, &m_VehicleAnimation})
        if (*model)
            (*model)->Object().DestroyNow();

    const std::string nickname =
        "Tarel " + (YxGlobals::login ? std::to_string(YxGlobals::login->m_uuid) : "");
    // The lists offer only three types of parts, so the other two ids are 0.
    const bool isBuilt = InstantiatePlayer(
        YxRoomPlayer::Create(0, DqPlayerType::END, {m_CarID, m_CarSID, m_CarWID, 0, 0}, m_CharID,
                             nickname, 0, DqTeamColor::NONE));
    if (isBuilt)
        SetActiveCar();
    return isBuilt;
}

// Places the model and returns its clip player. Destroys the model if it has no clip player.
static ClipPlayer* PlaceModel(SceneObject* model, SceneObject& positionNode,
                              const std::string& what)
{
    ClipPlayer* const clips = model ? model->Get<ClipPlayer>() : nullptr;
    if (!clips)
    {
        Warn(what + (model ? " has no clips, and isn't shown" : " has no model"));
        if (model)
            model->Destroy();
        return nullptr;
    }
    // The pose is set after the parent, so the model ends up exactly at the node wherever it was
    // created.
    model->SetParent(&positionNode);
    model->SetPose(positionNode.Position(), positionNode.Rotation());
    clips->SetOnlyWhileSeen(false);
    return clips;
}

bool TestActorManager::InstantiatePlayer(const YxRoomPlayer& player)
{
    // Without a kart no driver is built. If only the driver fails, the kart stays, but Create
    // still returns false and SetActiveCar isn't called.
    return InstantiateCar(player) && InstantiateDriver(player.m_CharacterTopID);
}

bool TestActorManager::InstantiateCar(const YxRoomPlayer& player)
{
    // Only warns; the kart is built anyway. An id of 0 means that no part was chosen, so it gives
    // no warning.
    for (const eVehicleParts kind : ShownParts)
        if (const int id = player.m_ArrayVehicleParts[size_t(kind)];
            id > 0 && !YxCSVDataPool::Init().IfCarParts.GetValueModel(kind, id))
            Warn(Format("there is no part {0} of this type, so the kart is shown without it", id));
    m_VehicleAnimation =
        PlaceModel(YxFactory::CreateVehicleTest(player.m_ArrayVehicleParts, IsDisplayPath),
                   *m_TraCreateCarPos, Format("kart {0}", m_CarID));
    if (!m_VehicleAnimation)
        return false;
    SceneObject& car = m_VehicleAnimation->Object();
    car.SetName(Format("@PLAYER_{0}_{1}", EnumName(player.m_PlayerType), player.m_Slot));
    YxLog::War("InstantiatePlayer slot : ", player.m_Slot);
    SetVetxTris(car, *m_UILabelMeshVertexCountCar, "Car Vert Count : ");
    ChangeLayer(car, m_LayerVehicle);
    return true;
}

bool TestActorManager::InstantiateDriver(int topId)
{
    std::array<int, size_t(DqCharacterPartsType::END)> parts{};
    // A driver is chosen as a whole, so one id serves for both top and face. The other parts stay
    // 0.
    parts[size_t(DqCharacterPartsType::TOP)] = parts[size_t(DqCharacterPartsType::FACE)] = topId;
    m_CharacterAnimation = PlaceModel(YxFactory::CreateCharacterTest(parts, IsDisplayPath),
                                      *m_TraCreateCharPos, Format("driver {0}", topId));
    if (m_CharacterAnimation)
        SetVetxTris(m_CharacterAnimation->Object(), *m_UILabelMeshVertexCountChar,
                    "Char Vert Count : ");
    return static_cast<bool>(m_CharacterAnimation);
}

// The colour warns of too many vertices, but only for race models, which have a budget.
void TestActorManager::SetVetxTris(const SceneObject& model, Label& label,
                                   const std::string& caption) const
{
    size_t vertices = 0;
    // Inactive parts count too, but objects waiting to be destroyed don't, although they are still
    // in the tree. A mesh used by two renderers counts twice.
    for (const MeshRenderer* const renderer :
         model.GetAllInSubtree<MeshRenderer>(Search::WithInactive))
        if (renderer->GetMesh() && !renderer->Object().IsMarkedForDestruction())
            vertices += renderer->GetMesh()->Data().positions.size();
    label.SetText(caption + std::to_string(vertices));
    // Race models are white up to 3000 vertices, yellow from 3001 to 3500 and red from 3501.
    label.SetColour(IsDisplayPath || vertices <= 3000 ? Colour{1, 1, 1, 1}
                    : vertices <= 3500                ? Colour{1, 1, 0, 1}
                                                      : Colour{1, 0, 0, 1});
}

// Applies IsCarUnActive to the current models. The driver is moved before the kart is switched: as
// a child of an inactive kart, he would vanish with it.
void TestActorManager::SetActiveCar()
{
    if (!m_VehicleAnimation)
        return;
    if (m_CharacterAnimation && IsCarUnActive)
        SetupChratacter();
    else if (m_CharacterAnimation)
    {
        m_CharacterAnimation->Object().SetParent(m_TraCreateCharPos.Get(), Keep::LocalPlacement);
        m_CharacterAnimation->Object().SetLocalPosition({0, 0, 0});
    }
    m_VehicleAnimation->Object().SetActive(IsCarUnActive);
}

void TestActorManager::SetupChratacter()
{
    SceneObject* const cockpit = m_VehicleAnimation->Object().FindBelow("CockpitRoot");
    if (!cockpit)
        return Warn(Format("kart {0} has no CockpitRoot, the driver stays where he is", m_CarID));
    SceneObject& driver = m_CharacterAnimation->Object();
    // The driver may already be in the cockpit, for example when IsUnActiveCar and then
    // UnActiveCar switch the flag twice, so he must be spared.
    for (SceneObject* const child : cockpit->Children())
        if (child != &driver)
            child->Destroy();
    ChangeLayer(driver, m_LayerCharacter);
    driver.SetParent(cockpit, Keep::LocalPlacement);
    driver.SetLocalPosition({0, 0, 0});
    // LocalPlacement keeps the local values he had under his old parent, so position and rotation
    // are both reset to fit the cockpit.
    driver.SetLocalRotation(NoRotation);
}

// --- clips ---

void TestActorManager::PlayVehicleAni(const std::string& name)
{
    if (m_VehicleAnimation)
        m_VehicleAnimation->CrossFade(name, ClipFadeSeconds, FadeOut::AllLayers);
}

void TestActorManager::PlayCharAni(const std::string& name)
{
    if (!m_CharacterAnimation)
        return;
    YxCharEffectStart* const effects = m_CharacterAnimation->Get<YxCharEffectStart>();
    // Effects are stopped before the fade and started after it. A driver without this component
    // just plays the clip.
    if (effects)
        effects->Stop(name);
    m_CharacterAnimation->CrossFade(name, ClipFadeSeconds, FadeOut::AllLayers);
    if (effects)
        effects->Play(name);
}

// --- the camera ---

void TestActorManager::Frame(float seconds)
{
    constexpr float MinCameraDistance = 1.75f;
    constexpr float MaxCameraDistance = 9;
    const float pointer = Input::Get().PointerPosition().y;
    // A y of exactly 0 counts as released. Forgetting the old y lets the next drag start afresh,
    // without a jump from where the last one ended.
    if (!Input::Get().IsPointerHeld() || pointer == 0)
        return LateMouesPos.reset();
    if (!m_CharacterAnimation)
        return;
    // In a drag's first frame the rise is therefore 0, and the camera stays.
    if (!LateMouesPos)
        LateMouesPos = pointer;

    const float rise = pointer - *LateMouesPos;
    const glm::vec3 driver = m_CharacterAnimation->Object().Position();
    const float distance = Distance(driver, m_Camera->Position());
    // At a limit LateMouesPos isn't updated. If the camera stopped at y 400 and the pointer went
    // on up to 500, it has to come back below 400 before the camera moves away.
    if (rise == 0 || (rise > 0 ? distance < MinCameraDistance : distance > MaxCameraDistance))
        return;
    // Only the direction of the drag counts, not its length. At distance 4 and 1/60 second, the
    // step is 4 * 1.5 / 60 = 0.1 of the way to the target. The cap of 1 keeps a long frame from
    // overshooting it.
    m_Camera->SetPosition(Lerp(m_Camera->Position(), rise > 0 ? driver : CameraOriginPos,
                               std::min(distance * 1.5f * seconds, 1.0f)));
    // A pointer that is held still now gives a rise of 0, so the camera stops with it.
    LateMouesPos = pointer;
}
}    // namespace game
