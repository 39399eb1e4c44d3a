/*
 * Starts races and restarts them. The track replaces all scenes, and a callback that runs once
 * adds the race component when the track has loaded. On creation the component passes its settings
 * to the game master, which starts the game at the end of a frame.
 */
#include "game/race/IngameScene.h"

#include "engine/math/Random.h"
#include "game/assets/ResourceLoader.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/race/YxGameMaster.h"
#include "game/race/YxStartCameraControl.h"

using namespace engine;

namespace game
{
DESCRIBE(IngameScene, m_GM)

bool StartOfflineRace(World& world, const RaceSettings& settings)
{
    if (!world.ReplaceScenes(settings.track))
    {
        LogError("can't start the race: there is no track " + settings.track);
        return false;
    }
    // The track's components need the race when they start, so it is created as soon as the track
    // has loaded.
    static Callback<Scene&> onSceneLoaded;
    // If another start is still waiting for its track, its callback is dropped, so only the latest
    // settings count.
    world.SceneLoaded.Remove(onSceneLoaded);
    // Captures a copy of the settings, because the callback runs after this function has returned.
    onSceneLoaded = Callback<Scene&>(
        [settings](Scene&)
        {
            // Without this, every later scene load would start another race.
            World::Get().SceneLoaded.Remove(onSceneLoaded);
            StartRaceInActiveScene(settings);
        });
    world.SceneLoaded.Add(onSceneLoaded);
    return true;
}

bool StartRaceOfRoom(World& world, RaceSettings settings)
{
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    if (!room || !room->TrackData())
    {
        LogError("can't start the race: the room's track is missing or unknown");
        return false;
    }
    settings.track = room->TrackData()->SceneName();
    // With no mode set, OnCreate leaves the master's mode alone.
    settings.mode.reset();
    return StartOfflineRace(world, settings);
}

IngameScene& StartRaceInActiveScene(const RaceSettings& settings)
{
    SceneObject& object = SceneObject::Create("IngameScene");
    // Stays inactive until the settings are assigned, because OnCreate reads them.
    object.SetActive(false);
    IngameScene& race = object.Add<IngameScene>();
    race.m_Settings = settings;
    object.SetActive(true);
    return race;
}

// Keeps a master that the scene provides, then tries the "@GM" resource, and finally adds a master
// to an empty object.
void IngameScene::CreateGameMaster()
{
    if (!m_GM)
        m_GM = ResourceLoader::Instantiate<YxGameMaster>("@GM", &Object());
    if (!m_GM)
        m_GM = SceneObject::Create("@GM", &Object()).Add<YxGameMaster>();
}

void IngameScene::OnCreate()
{
    Super::OnCreate();
    // Seeds before the master is created, so that random draws during its creation repeat too.
    if (m_Settings.seed)
        Random::Shared().Seed(*m_Settings.seed);
    CreateGameMaster();
    YxGameMaster* const master = m_GM.Get();
    if (m_Settings.mode)
        master->SetGameMode(*m_Settings.mode);
    if (m_Settings.laps > 0)
        master->m_TotalLaps = m_Settings.laps;
    master->m_Grid.m_AI_ID = m_Settings.drivers;
    master->m_Grid.m_IsPlayerComputerDriven = m_Settings.isPlayerComputerDriven;
    master->m_Items.m_ForcedItemCode = m_Settings.item;
    master->m_IsShown = m_Settings.isShown;
    if (m_Settings.slot)
        master->m_Grid.m_LocalSlotID = *m_Settings.slot;
    // Comes after the slot setting and overrides it: slot 3 without a player still gives -1.
    if (!m_Settings.hasPlayer)
        master->m_Grid.m_LocalSlotID = -1;
    if (!m_Settings.showsStartFilm)
        for (YxStartCameraControl* film : World::Get().FindComponents<YxStartCameraControl>())
            film->Destroy();
}

// Starts the race once everything in the scene has started.
Routine IngameScene::StartSceneLoad()
{
    co_await EndOfFrame();
    m_GM->LoadIngameUI();
    m_GM->StartGame();
    NotifySceneLoadComplete();
}

void IngameScene::PreUnload()
{
    // Keeps the master's routines from resuming while the scene is unloaded.
    if (m_GM)
        m_GM->StopAllRoutines();
}

void IngameScene::RestartRace() const
{
    if (!YxGameGlobals::OnMultiPlay())
        StartOfflineRace(World::Get(), m_Settings);
}
}    // namespace game
