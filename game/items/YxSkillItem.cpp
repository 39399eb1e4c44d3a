/*
 * Carries a held item from its creation through its uses to its end. Create must come first: it
 * binds the table row and, if there is a template, the item object that does the actual work. A
 * use on this device passes AcceptPress, gets its targets and goes through Launch, which reports
 * it over the network if needed. A use reported by another device skips AcceptPress, and Receive
 * checks its packet instead. Both ways lead to Use() on the item object or, if the item cannot be
 * used, to Discard.
 */
#include "game/items/YxSkillItem.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Switch.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/items/YxItemBase.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(YxSkillItem)

static Switch
    s_LogItemUses("uses", "a line for each use of an item: its user's slot, its code, its targets",
                  Switch::Other);

static void LogItemUse(int code, const YxItemBase& item)
{
    // With the switch off, the packet is not even fetched. A user in slot 2 with code 7 and
    // targets in slots 0 and 3 gives the line "use 2 7 0 3".
    const Packet_SkillUse* const use = s_LogItemUses ? item.PacketSkillUse() : nullptr;
    if (!use)
        return;
    std::string line = Format("use {0} {1}", int(use->FromSlotID), code);
    for (const Packet_SkillUse::TargetInfo& target : use->m_TargetInfo)
        if (target.TargetSlotID != Packet_SkillUse::NoSlot)
            line += Format(" {0}", int(target.TargetSlotID));
    engine::Log(line);
}

// --- creation ---

void YxSkillItem::Reset()
{
    m_ItemBase = nullptr;
    m_BeforeSkillID = 0;
    m_ItemSlotNum = 0;
    m_ItemClearTime = -1;
    // The lowest float lets the first press pass at any clock value. With 0 here, a press would be
    // refused while the clock reads 1.01 or less.
    m_ItemExecutePressedTime = NotPressedYet;
}

void YxSkillItem::Create(const TagSkill& row, YxVehicleBase* owner, const Template* model,
                         SceneObject& pool)
{
    Reset();
    CheckFirst(row);
    if (SceneObject* const object = model ? Instantiate(&model->Root(), &pool) : nullptr)
    {
        m_ItemBase = object->Get<YxItemBase>();
        m_ItemBase->Bind(*this, row.EffectInfos[0], owner, m_IsSkill);
    }
}

void YxSkillItem::CreateCharSkill(const TagSkill& row, YxVehicleBase* owner, const Template* model,
                                  SceneObject& pool)
{
    const TagSkill::EffectInfo& effect = row.EffectInfos[0];
    // Must be set before Create, which passes it on to Bind. Reset does not touch it.
    m_IsSkill = true;
    // If the time is not positive or CheckValue fails, the skill gets no item object, and pressing
    // it ends in Discard.
    Create(row, owner, effect.Effect_Time > 0 && effect.CheckValue() ? model : nullptr, pool);
}

void YxSkillItem::Discard()
{
    if (m_ItemBase)
        m_ItemBase->ClearWhenDone();
    else
        Dead();
}

// --- aiming ---

int YxSkillItem::BaseMaxTargetCount() const
{
    return m_ItemBase && bTargetItem ? m_ItemBase->m_BaseMaxTarget : 0;
}

void YxSkillItem::SetBaseMaxTargetCount(int cars)
{
    if (m_ItemBase && bTargetItem)
        m_ItemBase->m_BaseMaxTarget = cars;
}

void YxSkillItem::ClearTargets()
{
    if (m_ItemBase)
        m_ItemBase->m_ListMissileTarget.clear();
}

void YxSkillItem::AddTarget(YxVehicleBase& car)
{
    if (m_ItemBase)
        m_ItemBase->AddTarget(car);
}

// --- a use on this device ---

void YxSkillItem::Execute()
{
    if (!AcceptPress())
        return;
    // AcceptPress has made sure that the item object and its vehicle exist, which Launch relies
    // on. The targets must be set before Launch, which sends the use and then carries it out.
    m_ItemBase->SetListVehicleTarget();
    Launch();
}

void YxSkillItem::ExcuteToTarget(YxVehicleBase* target)
{
    if (!AcceptPress())
        return;
    m_ItemBase->SetTargetVehicle(target);
    Launch();
}

// Returns true if the item can be used now. If not, discards it, unless this press only came too
// soon after the last one.
bool YxSkillItem::AcceptPress()
{
    const float now = YxGameGlobals::GetRealTime();
    // After a press at 10 s, one at 11 s is refused, because 1 is not above 1.01, and one at 11.02
    // s passes. A refused press leaves the stored time alone, so repeated pressing does not
    // lengthen the wait.
    if (now - m_ItemExecutePressedTime <= m_ItemMinimumExecuteTime)
        return false;
    m_ItemExecutePressedTime = now;

    const YxVehicleBase* const user = m_ItemBase ? m_ItemBase->FromVehicle() : nullptr;
    if (user && !user->IsInRush() && !user->m_Progress->m_IsGoal)
        return true;
    Discard();
    return false;
}

void YxSkillItem::Launch()
{
    if (m_ItemBase->FromVehicle()->IsVehicleLocal() && YxGameGlobals::OnMultiPlay())
        Execute_Send();
    LogItemUse(m_BaseSkillID, *m_ItemBase);
    m_ItemBase->Use();
}

void YxSkillItem::Execute_Send() const
{
    SkillUsePackets packets(1);
    // Without a packet the single entry stays empty, and Receive on the other device rejects it.
    if (const Packet_SkillUse* const packet = m_ItemBase->PacketSkillUse())
        packets[0] = *packet;
    YxGameGlobals::Network().SendTCP_UseItem(m_BaseSkillID, m_ItemBase->FromVehicle()->m_PlayerSlot,
                                             packets);
}

// --- a use on another device ---

void YxSkillItem::Execute_RsNet(const SkillUsePackets& packets)
{
    // Stays set until Dead clears it.
    m_IsNetReceive = true;
    if (!Receive(packets))
        return Discard();
    LogItemUse(m_BaseSkillID, *m_ItemBase);
    m_ItemBase->Use();
}

bool YxSkillItem::Receive(const SkillUsePackets& packets)
{
    const auto warn = [this](const std::string& what)
    { Warn(Format("a received use of skill {0} {1}", m_BaseSkillID, what)); };

    if (packets.empty())
        warn("has no packet, it is dropped");
    if (packets.size() > 1)
        warn("has more packets than the skill has effects, all but the first are dropped");
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // The test for an empty list must come before those that read packets[0].
    if (packets.empty() || !packets[0] || packets[0]->EffectID == 0 || !m_ItemBase || !master)
        return false;

    Packet_SkillUse packet = *packets[0];
    packet.m_TargetInfo.clear();
    CarList targets;
    for (const Packet_SkillUse::TargetInfo& target : packets[0]->m_TargetInfo)
    {
        YxVehicleBase* const car = master->GetVehicleFromPlayerSlotID(target.TargetSlotID);
        if (target.typeRecieveActing > Packet_SkillUse::eRecievePass::Shield_Defence_Pass)
            warn(Format("has the unknown receive kind {0}, that target is dropped",
                        int(target.typeRecieveActing)));
        else if (!car && target.TargetSlotID != Packet_SkillUse::NoSlot)
            warn(Format("aims at the empty slot {0}, that target is dropped",
                        int(target.TargetSlotID)));
        else
        {
            // A NoSlot entry without a car stays in the packet but adds nothing to the targets, so
            // the two lists can differ in length. Slots 2, NoSlot and an empty 5 leave two entries
            // and one car.
            packet.m_TargetInfo.push_back(target);
            if (car)
                targets.push_back(car);
        }
    }

    if (m_ItemBase->SetPacketInfo(packet, std::move(targets)))
        return true;
    warn(Format("comes from the empty slot {0}, it is dropped", int(packet.FromSlotID)));
    return false;
}
}    // namespace game
