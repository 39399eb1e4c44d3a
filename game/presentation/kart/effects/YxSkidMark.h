// The marks that one car leaves on the road. They stay until newer ones need their place.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class YxSkidMark : public engine::Component
{
    COMPONENT(YxSkidMark, engine::Component)

public:
    static constexpr int NewMark = -1;

    YxSkidMark() { SetHookOrder(1000); }    // after all that lay marks

    // Carries a wheel's mark on to this point of the road. Takes what the last call for this wheel
    // returned, or NewMark. An intensity below 0 leaves no mark.
    int AddSkidMark(const glm::vec3& position, const glm::vec3& normal, float intensity,
                    int lastIndex);

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;

private:
    struct MarkSection
    {
        glm::vec3 Pos{0};
        glm::vec3 Posl{0};    // the left edge
        glm::vec3 Posr{0};
        uint8_t Intensity = 0;
        int LastIndex = NewMark;    // the section before it in its mark
    };

    void Join(MarkSection& last, MarkSection& section, const glm::vec3& normal) const;
    void WriteQuad(int index);

    std::shared_ptr<engine::Material> skidmarksMaterial;
    engine::Handle<engine::DynamicMesh> m_Mesh;
    std::vector<MarkSection> skidmarks;    // a ring
    int markIndex = 0;                     // where the next one goes
    engine::MeshData m_Corners;            // four for each section
    bool meshUpdated = false;
};
}    // namespace game
