// The effect objects of a car by key. Events name keys, never objects: an effect is found by the
// words in the name of its object, so a new one needs no code.
//
//     "BOOSTON_LEVEL1_FLAME", "BOOSTON_LEVEL1_Light"    both have the key BOOSTON_LEVEL1
//     "LANDING_ONESHOT_DUST"                            is played once by each shot of LANDING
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
    // The names that effect objects usually have.
    static const std::unordered_set<std::string_view> m_OriListOfEffects;

    void Collect(const engine::SceneObject& car);    // all that are active; it switches them off

    // A key without objects does nothing, and so does the state that a key has already.
    void Switch(std::string_view key, bool isOn);
    // The first there is of key_ONESHOT, key_SMOKESHOT and key_STREAMSHOT, each time.
    void Shoot(std::string_view key, bool isOn = true);
    void MoveTo(std::string_view key, const glm::vec3& point) const;
    void SwitchOff(const std::function<bool(const std::string& key)>& isMeant);
    void Resume() const;    // those that are on, after what they hang on was switched off

    bool Has(std::string_view key) const { return m_Effects.contains(key); }
    bool IsOn(std::string_view key) const;

    // One-shot objects, by name, that play only from some level of quality on.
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
