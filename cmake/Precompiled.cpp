// Only carries the precompiled header that all areas share.
