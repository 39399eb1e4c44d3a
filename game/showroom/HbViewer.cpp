#include "game/showroom/HbViewer.h"

#include "game/data/HbItemDB.h"
#include "game/factory/YxFactory.h"

namespace game
{
DESCRIBE(HbViewer)

static std::vector<int> KnownIDs(int first, int end)
{
    std::vector<int> ids;
    for (int id = first; id < end; id += 100)
        if (HbItemDB::Instance().Contains(id))
            ids.push_back(id);
    return ids;
}

void HbViewer::OnStart()
{
    CreateVehicle();
    CollectIDs();
}

void HbViewer::CreateVehicle()
{
    if (m_Vehicle)
        m_Vehicle->DestroyNow();
    m_Vehicle = YxFactory::CreateVehicle(m_ArrayParts, DqPlayerType::DISPLAY);
    if (m_Vehicle)
        m_Vehicle->SetPosition({0, 0, 0});
}

void HbViewer::CollectIDs()
{
    m_ListIDBody = KnownIDs(20000000, 20100000);
    m_ListIDWheel = KnownIDs(20600000, 20700000);
    m_ListIDWing = KnownIDs(20300000, 20400000);
    m_ListIDPaint = KnownIDs(20900000, 21000000);
    m_ListIDCostume = KnownIDs(10100000, 10400000);
}
}    // namespace game
