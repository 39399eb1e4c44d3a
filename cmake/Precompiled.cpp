// Empty on purpose: CMake needs a source file for the shared precompiled header, and for areas that
// only have headers.
