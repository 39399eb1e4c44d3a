// The entry points for libFuzzer. Each reader gets its own program.
#include "engine/base/Log.h"
#include "tests/TemporaryFolder.h"
#include "tests/fuzz/Reader.h"

// Uses the project's content, and writes files to a separate folder, as the tests do.
extern "C" int LLVMFuzzerInitialize(int*, char***)
{
    static const TemporaryFolder folder;
    folder.RedirectSavedFiles();
    engine::RedirectLog([](engine::Severity, std::string_view) {});
    return 0;
}

// libvorbisfile leaks a few bytes when it reads some damaged files.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libvorbisfile\n";
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t count)
{
    Readers().begin()->second({reinterpret_cast<const char*>(bytes), count});
    return 0;
}
