/*
 * Fills in the defaults of a Pass and derives its target, internal height and pixel size from the
 * camera and the screen.
 */
#include "engine/render/GraphicsDevice.h"

#include "engine/render/Quality.h"
#include "engine/render/Screen.h"

namespace engine
{
static const DrawList& Nothing()
{
    // Static, as default passes keep a reference to it.
    static const DrawList nothing(View(glm::mat4(1), ParallelProjection(1, 1, 0, 1), 0));
    return nothing;
}

GraphicsDevice::Pass::Pass() : list(Nothing()), hasDepth(false) {}

void GraphicsDevice::Pass::UseTargetOf(const Camera& camera)
{
    target = camera.Target().get();
    viewport = camera.Viewport();
    const auto& resolution = Quality::Now().resolution;
    const int renderHeight = resolution ? resolution() : Screen::Height();
    // Only perspective cameras that draw to the screen are scaled up: 720 on a 1080 screen gives
    // 720, but 1080 or more gives 0.
    height =
        !target && !camera.IsOrthographic() && renderHeight < Screen::Height() ? renderHeight : 0;
}

glm::ivec2 GraphicsDevice::SizeOf(const Pass& targetPass) const
{
    const glm::vec2 targetSize =
        targetPass.target ? glm::vec2(targetPass.target->Width(), targetPass.target->Height())
                          : glm::vec2(Screen::Width(), Screen::Height());
    // The viewport is a fraction of the target: half of 1920 is 960.
    return glm::round(targetSize *
                      glm::vec2(targetPass.viewport.width, targetPass.viewport.height));
}
}    // namespace engine
