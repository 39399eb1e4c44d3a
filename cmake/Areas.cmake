# An area is a folder listed in areas.txt, with its subfolders. Each is an OBJECT library, because
# the linker would drop components from a static library if they are only looked up by name. An
# area's CMakeLists.txt contains a line such as
#     area(USES engine/object LINKS PkgConfig::Bullet)
# USES names the areas that it depends on directly, LINKS external libraries.

function(area_target folder result)
    string(REPLACE "/" "_" name ${folder})
    set(${result} ${name} PARENT_SCOPE)
endfunction()

# Small sources spend most of their compile time on headers. So in game/ and tests/, several sources
# of a folder are compiled together, which is nearly three times as fast. In return, names in a
# source's unnamed namespace must be unique in its folder. Builds with sanitizers compile each
# source separately, which also finds missing includes.
option(SOURCES_APART "Compile each source separately, for editors and checkers"
    ${with_sanitizers})
function(compile_together target max_sources)
    set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
    # g++ treats an included source as a header, and warns about unnamed namespaces there.
    target_compile_options(${target} PRIVATE $<$<CXX_COMPILER_ID:GNU>:-Wno-subobject-linkage>)
    foreach(source ${ARGN})
        cmake_path(GET source PARENT_PATH parent)
        cmake_path(GET parent FILENAME topic)
        # The count is empty for a folder's first source, and "+ 0" turns that into 0.
        math(EXPR batch "(${count_${topic}} + 0) / ${max_sources}")
        math(EXPR count_${topic} "${count_${topic}} + 1")
        set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${topic}_${batch})
    endforeach()
endfunction()

function(area)
    cmake_parse_arguments(PARSE_ARGV 0 AREA "" "" "USES;LINKS")
    file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
    area_target(${folder} target)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp)
    # An area doesn't include its program's main file.
    list(FILTER sources EXCLUDE REGEX "/[Mm]ain\\.cpp$")
    if(NOT sources)    # header-only
        set(sources ${CMAKE_SOURCE_DIR}/cmake/Precompiled.cpp)
    endif()
    add_library(${target} OBJECT ${sources})
    target_precompile_headers(${target} REUSE_FROM precompiled)
    target_link_libraries(${target} PUBLIC ${AREA_LINKS})
    if(folder MATCHES "^game/" AND NOT SOURCES_APART)
        compile_together(${target} 7 ${sources})
    endif()

    set(all ${folder})
    foreach(used ${AREA_USES})
        get_property(below GLOBAL PROPERTY AREAS_${used})
        if(NOT below)
            message(FATAL_ERROR "${folder} uses ${used}, which areas.txt doesn't list before it")
        endif()
        list(APPEND all ${below})
        area_target(${used} usedTarget)
        target_include_directories(${target} PUBLIC
            $<TARGET_PROPERTY:${usedTarget},INTERFACE_INCLUDE_DIRECTORIES>)
    endforeach()
    list(REMOVE_DUPLICATES all)
    set_property(GLOBAL PROPERTY AREAS_${folder} ${all})
endfunction()

# Links a program with the named areas and everything they depend on.
function(link_areas program)
    set(all)
    foreach(folder ${ARGN})
        get_property(below GLOBAL PROPERTY AREAS_${folder})
        if(NOT below)
            message(FATAL_ERROR "${program} uses ${folder}, which isn't an area")
        endif()
        list(APPEND all ${below})
    endforeach()
    list(REMOVE_DUPLICATES all)
    foreach(folder ${all})
        area_target(${folder} target)
        target_link_libraries(${program} PRIVATE ${target})
    endforeach()
endfunction()

# Adds the folders of areas.txt, in its order.
function(add_areas)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/areas.txt)
    file(STRINGS ${CMAKE_SOURCE_DIR}/areas.txt lines REGEX "^[a-z]")
    foreach(line ${lines})
        string(REGEX MATCH "^[^ ]+" folder "${line}")
        add_subdirectory(${folder})
    endforeach()
endfunction()

# Adds each folder below the current one that has a CMakeLists.txt.
function(add_folders_below)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*/CMakeLists.txt)
    foreach(file ${files})
        cmake_path(GET file PARENT_PATH folder)
        add_subdirectory(${folder})
    endforeach()
endfunction()

# Adds a program for one area, from the folder of the same name below tests/ or bench/. Sets the
# caller's variables `program` and `sources`.
function(area_program below suffix main)
    cmake_parse_arguments(PARSE_ARGV 3 PROGRAM "" "" "USES")
    file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR}/${below} ${CMAKE_CURRENT_SOURCE_DIR})
    area_target(${folder} target)
    set(program ${target}_${suffix})
    file(GLOB sources CONFIGURE_DEPENDS *.cpp)
    add_executable(${program} ${sources} ${CMAKE_SOURCE_DIR}/${main})
    target_precompile_headers(${program} REUSE_FROM precompiled)
    if(TARGET ${target})    # some folders, such as tests/fuzz, have no area
        list(PREPEND PROGRAM_USES ${folder})
    endif()
    link_areas(${program} ${PROGRAM_USES})
    # Only the main file is compiled with the source folder's path, so that clones can share all
    # other objects.
    set_source_files_properties(${CMAKE_SOURCE_DIR}/${main} PROPERTIES
        COMPILE_DEFINITIONS SOURCE_FOLDER="${CMAKE_SOURCE_DIR}")
    set(program ${program} PARENT_SCOPE)
    set(sources ${sources} PARENT_SCOPE)
endfunction()

# Adds the tests of one area, as the program <area>_tests.
function(area_tests)
    area_program(tests tests tests/Main.cpp ${ARGN})
    if(NOT SOURCES_APART)
        compile_together(${program} 4 ${sources})
    endif()
    target_link_libraries(${program} PRIVATE GTest::gtest)
    gtest_discover_tests(${program} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} DISCOVERY_MODE PRE_TEST
        TEST_FILTER -*.DISABLED_* PROPERTIES TIMEOUT ${max_test_seconds}
        DISCOVERY_TIMEOUT 60)
endfunction()

# Adds the benchmarks of one area, as the program <area>_figures. Each benchmark prints one line:
# name, value, unit.
function(area_benchmarks)
    area_program(bench figures bench/Figures.cpp ${ARGN})
    target_link_libraries(${program} PRIVATE benchmark::benchmark)
    set_property(GLOBAL APPEND PROPERTY FIGURES ${program})
endfunction()
