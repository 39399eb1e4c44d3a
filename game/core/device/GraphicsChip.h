// What some phones' graphics chips can't do.
#pragma once

namespace game
{
// True for chips that can't copy one texture into another. On Android it describes the chip in the
// log; elsewhere it is false.
bool IsNotSupportGrapicsBlit();
}    // namespace game
