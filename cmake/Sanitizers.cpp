// What the sanitizers are told in every program, however it is started.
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

    // The graphics driver never frees all that it takes, and nobody sees how its threads and those
    // of the sound system wait.
    const char* __lsan_default_suppressions()
    {
        return "leak:_dri.so";
    }
    const char* __tsan_default_suppressions()
    {
        return "race:_dri.so\n"
               "race:libpulse";
    }

    // Leaks are known by their library as long as it is loaded.
    int dlclose(void*)
    {
        return 0;
    }
}
