// Web pages, which desktops show as text.
#include "engine/webview/PageText.h"
#include "tests/fuzz/Reader.h"

READER(Pages)
{
    engine::PageText(bytes);
}
