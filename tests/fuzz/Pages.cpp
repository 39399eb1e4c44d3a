// Reads the input as a web page, and extracts its text.
#include "engine/webview/PageText.h"
#include "tests/fuzz/Reader.h"

READER(Pages)
{
    engine::PageText(bytes);
}
