// Four karts driving straight ahead on a plain, 30 m apart: the red leader, the blue player, a red
// chaser, and the player's team mate.
#pragma once

#include "game/items/YxItemPool.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/patterns/YxPatternItemBase.h"
#include "tests/game/vehicle/KartTest.h"

#include <set>

// Replaces the curse that follows a hit, and records its targets.
class CurseRecorder : public game::YxItemBase
{
    COMPONENT(CurseRecorder, game::YxItemBase)

public:
    void Throw() override { s_TargetSlots.push_back(TargetVehicle()->m_PlayerSlot); }
    static inline std::vector<int> s_TargetSlots;
};

class CursingPool : public game::YxItemPool
{
    COMPONENT(CursingPool, game::YxItemPool)

public:
    using YxItemPool::Create;
    game::YxSkillItem* Create(int code, game::YxVehicleBase* owner) override;
};

class PatternRace : public KartTest, public game::RaceHud, public game::RaceSound
{
protected:
    using Car = game::YxVehicleBase;
    using Event = game::YxVehicleEvent::Type;
    using TargetResponse = game::Packet_SkillUse::eRecievePass;
    using State = game::YxPatternItemBase::State;
    using Target = game::Packet_SkillUse::TargetInfo;

    PatternRace();
    ~PatternRace() override;

    static const game::TagSkill& Banana();
    static const game::TagSkill& Missile();
    static const game::TagSkill& Guard(int rate = 0);    // lasts 20 seconds
    static const game::TagSkill& Row(int code, const char* model, game::TagSkill::eEffects effect,
                                     float seconds);
    static game::YxItemBase::Prefab LoadPattern(const std::string& pattern);

    // Uses an item as if another device had reported the use, with the targets and their rolls
    // already decided.
    void Use(const game::TagSkill& row, Car& user, std::vector<Target> targets = {{}});
    static Target At(const Car& car, int rate = 50, TargetResponse response = TargetResponse::None);
    void GiveFollowUpCurse(Car& car);
    void GivePassive(Car& car, const game::TagSkill& row);
    // Puts the car on the trap, and runs three frames.
    void PutOn(Car& car, const engine::Component& trap);
    void Pause(float seconds);
    void ExpectEverFasterBlinks();    // for the marker that warns of a hit
    void ExpectCleanEnd();

    template <class T = game::YxPatternItemBase> T* Find() { return m_World.FindComponent<T>(); }
    template <class T = game::YxPatternItemBase> int Count()
    {
        return int(m_World.FindComponents<T>().size());
    }
    int EventCount(Event event) const { return m_Master.CountOf(event); }

    int AddWarningUI(const std::string& icon) override { return ++m_LastMarkerNumber; }
    void UpdateWarningUI(int marker, const glm::vec3& direction, float blinkSeconds,
                         bool shown) override;
    void PlaySoundFx(game::SOUND_FX sound) override { m_Sounds.insert(sound); }
    void PlaySoundFx(game::SOUND_FX sound, float seconds) override { m_Sounds.insert(sound); }
    void PlaySoundFxCheck(game::SOUND_FX sound) override { m_Sounds.insert(sound); }
    void StopSoundFx(game::SOUND_FX sound) override { m_Sounds.erase(sound); }
    engine::Hold HoldSoundFx(game::SOUND_FX sound) override
    {
        const auto stop = [=, this](bool isHeld)
        {
            if (!isHeld)
                StopSoundFx(sound);
        };
        return m_HeldSounds.try_emplace(sound, stop).first->second.Take();
    }

    CursingPool& m_Pool = engine::SceneObject::Create("@ItemPool").Add<CursingPool>();
    Car& m_Leader = AddKart({0, 0.1f, 30}, 0, game::DqPlayerType::AI);
    Car& m_Player = AddKart({10, 0.1f, 0});
    Car& m_Chaser = AddKart({20, 0.1f, -30}, 0, game::DqPlayerType::AI);
    Car& m_Mate = AddKart({30, 0.1f, -60}, 0, game::DqPlayerType::AI);

    int m_LastMarkerNumber = 0;
    std::set<int> m_Markers;              // numbers of the warning markers currently shown
    std::vector<float> m_BlinkSeconds;    // blink times of all warning markers, in seconds
    std::set<game::SOUND_FX> m_Sounds;    // played, and not stopped since
    std::map<game::SOUND_FX, engine::HeldFlag> m_HeldSounds;
};
