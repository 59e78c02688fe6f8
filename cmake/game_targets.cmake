# The few kinds of target this project has, so that a new folder costs one line in CMakeLists.txt.

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
pkg_check_modules(PACKAGES REQUIRED IMPORTED_TARGET
    sdl2 SDL2_image SDL2_mixer SDL2_ttf vorbisfile vorbis epoxy libzip libssl libcrypto libcurl libwebsockets)

add_library(game_packages INTERFACE)
target_link_libraries(game_packages INTERFACE PkgConfig::PACKAGES Threads::Threads)
# Comes with the compiler, where it comes at all.
include(CheckIncludeFileCXX)
check_include_file_cxx(backtrace.h HAS_BACKTRACE)
if(HAS_BACKTRACE)
    target_link_libraries(game_packages INTERFACE backtrace)
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_SLOPPINESS=pch_defines,time_macros
        ${CCACHE})
    add_compile_options(-fpch-preprocess)
endif()

# Grouped sources look like headers to the compiler, which then warns of anonymous namespaces.
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wno-subobject-linkage)
if(GAME_SANITIZE)
    # What sanitizers add to the code makes the compiler see ghosts.
    add_compile_options(-Wno-maybe-uninitialized)
    add_compile_options(-fsanitize=${GAME_SANITIZE} -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(-fsanitize=${GAME_SANITIZE})
endif()

# By name, not through a header of ours: so a compiler cache serves every checkout alike.
set(GAME_PRECOMPILED <algorithm> <array> <atomic> <chrono> <cmath> <coroutine> <cstdint> <functional> <map>
    <memory> <mutex> <optional> <stdexcept> <string> <string_view> <unordered_map> <utility> <variant> <vector>
    <glm/gtc/quaternion.hpp> <glm/mat4x4.hpp>)

# One precompiled header serves all targets that name the same `kind`: the first one of them makes it.
function(game_precompile target kind)
    get_property(maker GLOBAL PROPERTY GAME_PRECOMPILED_${kind})
    if(maker)
        target_precompile_headers(${target} REUSE_FROM ${maker})
        return()
    endif()
    set_property(GLOBAL PROPERTY GAME_PRECOMPILED_${kind} ${target})
    target_precompile_headers(${target} PRIVATE ${ARGN})
    # A precompiled header differs from build to build; its cause doesn't, and serves a compiler cache as its sum.
    string(SHA256 sum "${ARGN} ${CMAKE_CXX_FLAGS} ${CMAKE_BUILD_TYPE} ${GAME_SANITIZE} ${CMAKE_CXX_COMPILER_VERSION}")
    file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum ${sum})
endfunction()

# Sources of one folder are compiled in groups, as most of a compiler's time goes into the headers they share.
# Small enough that one changed source is compiled in seconds. CMAKE_UNITY_BUILD does the same, but names sources by
# their full path, which hides them from a compiler cache shared with another checkout.
set(GAME_GROUP_SIZE 40000) # bytes
if(GAME_SANITIZE)
    set(GAME_GROUP_SIZE 200000) # mostly built from nothing
endif()
set(GAME_SOURCE_COST 6000) # what each source costs besides, as it brings headers of its own
function(game_group result)
    list(SORT ARGN)
    set(folders "")
    foreach(source ${ARGN})
        file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
        get_filename_component(folder ${path} DIRECTORY)
        string(REPLACE "/" "." folder ${folder})
        list(APPEND folders ${folder})
        list(APPEND in_${folder} ${path})
        file(SIZE ${source} size)
        math(EXPR size_of_${path} "${size} + ${GAME_SOURCE_COST}")
    endforeach()
    list(REMOVE_DUPLICATES folders)
    set(files "")
    foreach(folder ${folders})
        set(all 0)
        foreach(path ${in_${folder}})
            math(EXPR all "${all} + ${size_of_${path}}")
        endforeach()
        # As many groups as needed, all about as large. A source belongs where its middle lies.
        math(EXPR groups "(${all} + ${GAME_GROUP_SIZE} - 1) / ${GAME_GROUP_SIZE}")
        set(before 0)
        foreach(path ${in_${folder}})
            math(EXPR group "(${before} + ${size_of_${path}} / 2) * ${groups} / ${all} + 1")
            math(EXPR before "${before} + ${size_of_${path}}")
            set(file ${CMAKE_BINARY_DIR}/groups/${folder}.${group}.cpp)
            list(APPEND files ${file})
            string(APPEND text_of_${file} "#include \"${path}\"\n")
        endforeach()
    endforeach()
    list(REMOVE_DUPLICATES files)
    foreach(file ${files})
        file(CONFIGURE OUTPUT ${file} CONTENT "${GAME_GROUP_HEAD}${text_of_${file}}" @ONLY)
    endforeach()
    set(${result} ${files} PARENT_SCOPE)
endfunction()

set(GAME_LIBRARIES "")

# A top folder as an object library: every source is linked, so classes register themselves by existing.
function(game_library name)
    cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${name}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    game_group(groups ${sources})
    add_library(${name} OBJECT ${groups})
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PUBLIC ${ARG_USES})
    game_precompile(${name} libraries ${GAME_PRECOMPILED})
    set(GAME_LIBRARIES ${GAME_LIBRARIES} ${name} PARENT_SCOPE)

    set(needed "")
    foreach(library ${ARG_USES})
        list(APPEND needed ${GAME_LIBRARIES_OF_${library}})
    endforeach()
    list(APPEND needed ${name})
    list(REMOVE_DUPLICATES needed)
    set(GAME_LIBRARIES_OF_${name} ${needed} PARENT_SCOPE)
endfunction()

function(game_program folder name)
    add_executable(${name} ${folder}/main.cpp)
    target_link_libraries(${name} PRIVATE ${GAME_LIBRARIES})
endfunction()

# tests/<library>/ becomes one test program, linked with that library and those it uses. Each test runs in a
# process of its own. The thread sanitizer only gets what threads share: tests in files named *threads_test.cpp.
function(game_tests)
    find_package(GTest REQUIRED)
    include(GoogleTest)
    set(pattern "*.cpp")
    if(GAME_SANITIZE STREQUAL "thread")
        set(pattern "*threads_test.cpp")
    endif()
    add_custom_target(tests)
    set(GAME_GROUP_HEAD "#include \"tests/support/enum_printer.h\"\n")
    foreach(library ${GAME_LIBRARIES})
        file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/${library}/${pattern})
        if(sources)
            game_group(groups ${sources})
            add_executable(test_${library} ${groups})
            target_link_libraries(test_${library} PRIVATE ${GAME_LIBRARIES_OF_${library}} GTest::gtest GTest::gtest_main)
            if(GAME_SANITIZE MATCHES "undefined")
                # Half of the time that compiling the tests takes: it is the game whose behaviour is looked into.
                target_compile_options(test_${library} PRIVATE -O0 -fno-sanitize=undefined)
                # At a fixed place in memory a program starts sooner, and each test starts one.
                target_link_options(test_${library} PRIVATE -no-pie)
            endif()
            game_precompile(test_${library} tests ${GAME_PRECOMPILED} <gtest/gtest.h>)
            gtest_discover_tests(test_${library} DISCOVERY_MODE PRE_TEST PROPERTIES TIMEOUT 300)
            add_dependencies(tests test_${library})
            # Tests may read the real content.
            if(NOT GAME_SANITIZE STREQUAL "thread")
                add_dependencies(test_${library} package)
            endif()
        endif()
    endforeach()
endfunction()

# playtest/ plays levels by itself. With the tests it tries a few, so that none gets stuck unnoticed.
function(game_play_tester)
    file(GLOB sources CONFIGURE_DEPENDS playtest/*.cpp)
    add_executable(playtest ${sources})
    target_link_libraries(playtest PRIVATE ${GAME_LIBRARIES})
    game_precompile(playtest libraries ${GAME_PRECOMPILED})
    add_dependencies(playtest package)
    add_test(NAME Levels.DontStick COMMAND playtest --levels 1-5 --times 1)
    set_tests_properties(Levels.DontStick PROPERTIES TIMEOUT 300)
endfunction()

function(game_benchmarks)
    find_package(benchmark REQUIRED)
    file(GLOB sources CONFIGURE_DEPENDS bench/*.cpp)
    add_executable(bench ${sources})
    target_link_libraries(bench PRIVATE ${GAME_LIBRARIES} benchmark::benchmark benchmark::benchmark_main)
endfunction()
