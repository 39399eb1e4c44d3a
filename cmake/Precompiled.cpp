// Empty: the source for the precompiled header that all areas share, and for header-only areas.
