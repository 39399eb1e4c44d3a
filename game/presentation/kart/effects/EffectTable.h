// A car's effect objects, by key. Events name keys, never objects: an object's key consists of the
// known words in its name, so new effects need no code.
//
//     "BOOSTON_LEVEL1_FLAME", "BOOSTON_LEVEL1_Light"    both have the key BOOSTON_LEVEL1
//     "LANDING_ONESHOT_DUST"                            played once by each PlayOneShot("LANDING")
#pragma once

#include "engine/object/SceneObject.h"

#include <map>
#include <unordered_set>

namespace game
{
class YxNewEffect;

class EffectTable
{
    GROUP(EffectTable)

public:
    // Standard names of effect objects. Each exhaust adds its own suffix to them.
    static const std::unordered_set<std::string_view> m_OriListOfEffects;

    // Finds all active effects, and deactivates them.
    void Collect(const engine::SceneObject& car);

    // Does nothing if the key is unknown or its effects are already in this state.
    void Switch(std::string_view key, bool isOn);
    // Plays key_ONESHOT, key_SMOKESHOT or key_STREAMSHOT, whichever is found first, even if it is
    // already playing.
    void PlayOneShot(std::string_view key, bool isOn = true);
    void MoveTo(std::string_view key, const glm::vec3& point) const;
    void SwitchOff(const std::function<bool(const std::string& key)>& shouldSwitchOff);
    void Resume() const;    // restarts the effects that are on, after a parent was inactive

    bool Has(std::string_view key) const { return m_Effects.contains(key); }
    bool IsOn(std::string_view key) const;

    // Minimum quality level for one-shot effects, by object name. Empty so far.
    std::map<std::string, int> m_DicOptionalEffect;
    int m_CurrentQuality = 4;

private:
    struct Effects
    {
        std::vector<engine::Handle<YxNewEffect>> objects;
        bool isOn = false;
    };
    bool CheckQuality(const std::string& objectName) const;

    std::map<std::string, Effects, std::less<>> m_Effects;
};
}    // namespace game
