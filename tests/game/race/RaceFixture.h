// A race of six cars on a lap of 500 m.
#pragma once

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/track/YxTrackSystem.h"
#include "game/vehicle/YxVehicleRemoteController.h"
#include "tests/game/track/SmallPlan.h"
#include "tools/track/TrackScene.h"

#include <gtest/gtest.h>

class RaceFixture : public testing::Test
{
protected:
    RaceFixture()
    {
        engine::Content::SetFolder("content");
        m_Settings.isShown = false;
        m_Settings.showsStartFilm = false;
        m_Settings.slot = 0;
        m_Settings.laps = 3;
        m_Settings.seed = 1;
    }

    // Loads the race up to its first frame. `change` can modify the track first.
    void Prepare(const std::function<void(engine::SceneObject&)>& change = {})
    {
        // The road line writes its complaints here, and the tests don't look at them.
        std::vector<std::string> faults;
        const track::TrackPlan plan = SmallPlan();
        track::TrackScene track = track::BuildScene(plan, track::RoadLine(plan, faults), "Small");
        // This must come before the next step, which moves the track into the scene and leaves
        // `track.root` empty.
        if (change)
            change(*track.root);
        m_World.ActiveScene().Fill(engine::Template(std::move(track.root)));
        m_Master = StartRaceInActiveScene(m_Settings).Master();
    }

    // Gives up after 1800 frames, which are 30 simulated seconds. The assertion ends only this
    // function, so the calling test continues after a failure.
    void RunUntil(game::GameState state)
    {
        for (int frame = 0; !m_Master->IsGameState(state) && frame < 60 * 30; ++frame)
            m_World.RunFrame(1.0 / 60);
        ASSERT_EQ(m_Master->GetGameState(), state);
    }

    // The slot must belong to a car, because the result is dereferenced without a check.
    game::YxVehicleBase& Car(int slot) { return *m_Master->GetVehicleFromPlayerSlotID(slot); }
    void SetLaps(int slot, int laps)
    {
        game::YxGameGlobals::m_ScriptTrackM->SetLapCount(Car(slot).Object(), laps);
    }

    // Declared before m_Master, so the world is destroyed after the handle to the game master.
    engine::World m_World;
    game::RaceSettings m_Settings;
    engine::Handle<game::YxGameMaster> m_Master;
};
