// Limitations of some phones' graphics chips.
#pragma once

namespace game
{
// True for chips that can't copy between textures. On Android it also logs the chip's details;
// elsewhere it is always false.
bool IsNotSupportGrapicsBlit();
}    // namespace game
