// Only provides the precompiled header that all areas share.
