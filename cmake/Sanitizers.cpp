// Default sanitizer options for every program, however it is started.
extern "C"
{
    const char* __asan_default_options()
    {
        return "print_suppressions=0";
    }
    const char* __tsan_default_options()
    {
        return "print_suppressions=0";
    }

    // The graphics driver leaks memory, and ThreadSanitizer can't see how the driver's threads and
    // those of the sound system synchronise.
    const char* __lsan_default_suppressions()
    {
        return "leak:_dri.so";
    }
    const char* __tsan_default_suppressions()
    {
        return "race:_dri.so\n"
               "race:libpulse";
    }

    // Leaks can only be attributed to a library while it is loaded, so libraries are never
    // unloaded.
    int dlclose(void*)
    {
        return 0;
    }
}
