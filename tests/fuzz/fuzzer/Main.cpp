// What libFuzzer calls. A program of its own holds one reader.
#include "engine/base/Log.h"
#include "tests/OwnFolder.h"
#include "tests/fuzz/Reader.h"

// As in the tests, the content is that of the project, and files go to a folder of their own.
extern "C" int LLVMFuzzerInitialize(int*, char***)
{
    static const OwnFolder folder;
    folder.TakeWhatIsSaved();
    engine::ListenToLog([](engine::Severity, std::string_view) {});
    return 0;
}

// These libraries forget a few bytes of some damaged files.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libvorbisfile\n";
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t count)
{
    Readers().begin()->second({reinterpret_cast<const char*>(bytes), count});
    return 0;
}
