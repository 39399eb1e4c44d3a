/*
 * Turns the names of parts into the objects where those parts are attached. The four name lookups
 * differ only in their lists of codes and fields, and each passes its list to FindByCode, which
 * does the search. Clear empties the fields that these lookups read, so they find nothing to
 * return until the fields are filled again.
 */
#include "game/presentation/kart/YxVehicleItemObjectContainer.h"

namespace game
{
DESCRIBE(YxVehicleItemObjectContainer, HandleRoot, ChairRoot, SpoilerRoot, WFL, WFR, WRL, WRR,
         MufflerR1, MufflerZ1, MufflerL1, SuspensionFLU, SuspensionFRU, SuspensionRLU,
         SuspensionRRU, SuspensionFLT, SuspensionFRT, SuspensionRLT, SuspensionRRT, Cockpit)

using Node = std::pair<std::string_view, const engine::Handle<engine::SceneObject>*>;

static engine::SceneObject* FindByCode(std::string_view key, std::initializer_list<Node> nodes)
{
    // The first code in list order wins, wherever it stands in the key: a key with both "RR" and
    // "FL" gives the FL entry. Matching is case-sensitive, and a found code ends the search even
    // if its field is empty.
    for (const auto& [code, node] : nodes)
        if (key.find(code) != std::string_view::npos)
            return node->Get();
    return nullptr;
}

engine::SceneObject* YxVehicleItemObjectContainer::GetWheelPositionObj(std::string_view key) const
{
    return FindByCode(key, {{"FL", &WFL}, {"FR", &WFR}, {"RL", &WRL}, {"RR", &WRR}});
}

engine::SceneObject* YxVehicleItemObjectContainer::GetMufflerParent(std::string_view key) const
{
    return FindByCode(key, {{"R1", &MufflerR1}, {"Z1", &MufflerZ1}, {"L1", &MufflerL1}});
}

engine::SceneObject* YxVehicleItemObjectContainer::GetSuspensionParent(std::string_view key) const
{
    // These codes contain the wheel codes, so a key with "FLU" would also match "FL" in
    // GetWheelPositionObj. The caller has to pick the right function.
    return FindByCode(key, {{"FLU", &SuspensionFLU},
                            {"FRU", &SuspensionFRU},
                            {"RLU", &SuspensionRLU},
                            {"RRU", &SuspensionRRU}});
}

engine::SceneObject*
YxVehicleItemObjectContainer::GetSuspensionBaseLinkParent(std::string_view key) const
{
    return FindByCode(key, {{"FLT", &SuspensionFLT},
                            {"FRT", &SuspensionFRT},
                            {"RLT", &SuspensionRLT},
                            {"RRT", &SuspensionRRT}});
}

engine::SceneObject* YxVehicleItemObjectContainer::GetWheelPositionObjByIndex(int index) const
{
    const engine::Handle<engine::SceneObject> wheels[] = {WFL, WFR, WRL, WRR};
    return index >= 0 && index < 4 ? wheels[index].Get() : nullptr;
}

void YxVehicleItemObjectContainer::Clear()
{
    HandleRoot = ChairRoot = SpoilerRoot = nullptr;
    WFL = WFR = WRL = WRR = nullptr;
    MufflerR1 = MufflerZ1 = MufflerL1 = nullptr;
    SuspensionFLU = SuspensionFRU = SuspensionRLU = SuspensionRRU = nullptr;
    SuspensionFLT = SuspensionFRT = SuspensionRLT = SuspensionRRT = nullptr;
}
}    // namespace game
