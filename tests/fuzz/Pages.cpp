// Web pages, which desktop versions of the game show as plain text.
#include "engine/webview/PageText.h"
#include "tests/fuzz/Reader.h"

READER(Pages)
{
    engine::PageText(bytes);
}
