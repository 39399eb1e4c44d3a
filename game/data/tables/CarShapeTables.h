// The dimensions of karts. Races only use the sizes of colliders and shadows, not the wheels.
#pragma once

#include "game/data/reading/YxCSVLoadBase.h"

namespace game
{
struct TagInGameCarCollider
{
    int32_t BodyID = 0;    // the code of the kart's body
    float SizeX = 0;
    float SizeY = 0;
    float SizeZ = 0;
    glm::vec3 WheelFL{0};
    glm::vec3 WheelFR{0};
    glm::vec3 WheelRL{0};
    glm::vec3 WheelRR{0};

    static std::span<const TableColumn> Columns();
};

class YxCSVCarColliderValue
    : public YxCSVLoadBase<TagInGameCarCollider, &TagInGameCarCollider::BodyID>
{
public:
    YxCSVCarColliderValue() : YxCSVLoadBase("c_InGameCarCollider") {}

    const TagInGameCarCollider* GetInfo(int32_t body) const { return m_data.Find(body); }
};

struct TagInGameShadow
{
    std::string Model;    // the model of the kart's body
    float aspectRatio = 0;
    float OrthoSize = 0;

    static std::span<const TableColumn> Columns();
};

class YxCSVShadowValue : public YxCSVLoadBase<TagInGameShadow, &TagInGameShadow::Model>
{
public:
    YxCSVShadowValue() : YxCSVLoadBase("cs_InGameCarShadowValue") {}

    const TagInGameShadow* GetInfo(std::string_view model) const { return m_data.Find(model); }
};

struct tagWheelRadiusInfo
{
    int32_t m_BodyId = 0;
    float m_RadiusF = 0.26f;    // metres
    float m_RadiusR = 0.26f;
    float m_Ratio = 1;
    float m_Width = 1;

    static std::span<const TableColumn> Columns();
};

class HbCSVWheelRadiusInfo : public YxCSVLoadBase<tagWheelRadiusInfo, &tagWheelRadiusInfo::m_BodyId>
{
public:
    HbCSVWheelRadiusInfo() : YxCSVLoadBase("cs_WheelRadiusInfo") {}

    tagWheelRadiusInfo TryGetData(int32_t body) const;    // default wheels for an unknown body
    float TryGetWheelRadiusF(int32_t body) const { return TryGetData(body).m_RadiusF; }
    float TryGetWheelRadiusR(int32_t body) const { return TryGetData(body).m_RadiusR; }

protected:
    // If a body has several rows, only the first is used.
    bool Store(tagWheelRadiusInfo row) override;
};
}    // namespace game
