/*
 * On start, builds a display car from m_ArrayParts and fills the id lists from the item database.
 * Each Collect function gives KnownIDs its own range, and the lists don't depend on the car or on
 * one another.
 */
#include "game/showroom/HbViewer.h"

#include "game/data/HbItemDB.h"
#include "game/factory/YxFactory.h"

namespace game
{
DESCRIBE(HbViewer)

static std::vector<int> KnownIDs(int first, int end)
{
    std::vector<int> ids;
    // Tries every hundredth id and leaves out `end`: for bodies, 20000000, 20000100 and so on up
    // to 20099900. Ids between these steps aren't listed.
    for (int id = first; id < end; id += 100)
        if (HbItemDB::Instance().Contains(id))
            ids.push_back(id);
    return ids;
}

void HbViewer::OnStart()
{
    CreateVehicle();
    CollectBodyID();
    CollectWheelID();
    CollectWingID();
    CollectPaintID();
    CollectCostumeID();
}

void HbViewer::CreateVehicle()
{
    if (m_Vehicle)
        m_Vehicle->DestroyNow();
    m_Vehicle = YxFactory::CreateVehicle(m_ArrayParts, DqPlayerType::DISPLAY);
    if (m_Vehicle)
        m_Vehicle->SetPosition({0, 0, 0});
}

void HbViewer::CollectBodyID()
{
    m_ListIDBody = KnownIDs(20000000, 20100000);
}

void HbViewer::CollectWheelID()
{
    m_ListIDWheel = KnownIDs(20600000, 20700000);
}

void HbViewer::CollectWingID()
{
    m_ListIDWing = KnownIDs(20300000, 20400000);
}

void HbViewer::CollectPaintID()
{
    m_ListIDPaint = KnownIDs(20900000, 21000000);
}

void HbViewer::CollectCostumeID()
{
    m_ListIDCostume = KnownIDs(10100000, 10400000);
}
}    // namespace game
