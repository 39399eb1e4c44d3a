// The marks that one car leaves on the road. They stay until newer ones replace them.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class YxSkidMark : public engine::Component
{
    COMPONENT(YxSkidMark, engine::Component)

public:
    static constexpr int NewMark = -1;

    YxSkidMark() { SetHookOrder(1000); }    // runs after everything that adds marks

    // Extends a wheel's mark to this point of the road. Pass the result of the last call for this
    // wheel as `lastIndex`, or NewMark to begin a mark. A negative intensity leaves no mark.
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
        int LastIndex = NewMark;    // the previous section of the same mark
    };

    void Join(MarkSection& last, MarkSection& section, const glm::vec3& normal) const;
    void WriteQuad(int index);

    std::shared_ptr<engine::Material> skidmarksMaterial;
    engine::Handle<engine::DynamicMesh> m_Mesh;
    std::vector<MarkSection> skidmarks;    // a ring buffer
    int markIndex = 0;                     // index of the next section
    engine::MeshData m_MeshData;           // four vertices per section
    bool meshUpdated = false;
};
}    // namespace game
