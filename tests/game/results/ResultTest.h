// The UI, a player who owns nothing yet, and cars that only carry their results.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/vehicle/YxVehicleBase.h"
#include "tests/game/player/Garage.h"
#include "tests/game/ui/InterfaceTest.h"

using namespace game;
using Texts = std::vector<std::string>;

// Base of the result tests. It builds cars from short descriptions and reads the UI back as text,
// so that expectations can be written as plain strings.
class ResultTest : public InterfaceTest, protected Garage
{
protected:
    using Cars = std::vector<engine::Handle<YxVehicleBase>>;
    static constexpr int NoRank = std::numeric_limits<int>::max();

    // The defaults describe a car that never finished, so a name alone is enough for a retired
    // one.
    struct Arrival
    {
        std::string name;    // "Me" is the player
        int rank = NoRank;
        float seconds = engine::Infinity;
        DqTeamColor team = DqTeamColor::NONE;
    };

    // The cars keep the given order, and each slot is the car's index, because the size is read
    // before the car is added. The objects are inactive, so the cars hold results without driving.
    // A car named "Me" also becomes the global player's vehicle.
    static Cars CarsOf(const std::vector<Arrival>& arrivals)
    {
        Cars cars;
        for (const Arrival& arrival : arrivals)
        {
            engine::SceneObject& object = engine::SceneObject::Create(arrival.name);
            object.SetActive(false);
            YxVehicleBase& car = object.Add<YxVehicleBase>();
            car.m_NickName = arrival.name;
            car.m_PlayerSlot = int(cars.size());
            car.m_AvatarTopID = 2;
            car.m_Team = arrival.team;
            car.m_Progress.SetFinalRank(arrival.rank);
            car.m_Progress.SetFinalRecord(arrival.seconds);
            if (arrival.name == "Me")
                YxGameGlobals::m_ScriptVL = car;
            cars.emplace_back(car);
        }
        return cars;
    }

    // Creates the player manager along with the room. Without this call, a test runs with no room
    // data of its own.
    static YxRoomData& MakeRoom(eGameMode mode)
    {
        return engine::SceneObject::Create("Players").Add<YxPlayerManager>().CreateGameRoom(mode);
    }

    // Finds a node, even a hidden one, by its path. The path may leave out levels.
    engine::SceneObject& Below(const std::string& path)
    {
        // Each name is searched below the node found before it, starting at the root. Every name
        // must exist, because the result is dereferenced without a check.
        engine::Handle<engine::SceneObject> found = Root();
        for (const std::filesystem::path& name : std::filesystem::path(path))
            found = found->FindBelow(name.string());
        return *found;
    }
    bool IsShown(const std::string& path) { return Below(path).IsActiveInTree(); }
    std::string SpriteOf(const std::string& path)
    {
        return Below(path).Get<engine::Sprite>()->SpriteName();
    }

    // All texts shown in an object and its children, joined by "|".
    static std::string VisibleText(const engine::SceneObject& object)
    {
        // A hidden object gives an empty text. The separator is added only once there is text
        // before it, as in "4|Your place".
        std::string text;
        if (object.IsActiveInTree())
            for (const engine::Label* const label : object.GetAllInSubtree<engine::Label>())
                text += (text.empty() ? "" : "|") + label->Text();
        return text;
    }
    std::string VisibleText(const std::string& path) { return VisibleText(Below(path)); }
    // Children without visible text are left out, so an index into the result counts shown rows,
    // not children.
    Texts Rows(const std::string& path)
    {
        Texts rows;
        for (const engine::SceneObject* const row : Below(path).Children())
            if (const std::string text = VisibleText(*row); !text.empty())
                rows.push_back(text);
        return rows;
    }

    engine::LogCapture m_Log;
};
