# How everything is compiled: the language, the warnings, and what makes building fast where it is installed.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Release)
endif()

set(CMAKE_ENABLE_EXPORTS ON)  # so that logged stacks name our functions

option(GULPIX_PRECOMPILE "Precompile the headers that every source needs" ON)
set(GULPIX_SANITIZE "" CACHE STRING "Sanitizers to build with: address,undefined or thread")

find_program(CCACHE ccache)
if(CCACHE)
    # A precompiled header differs in its time stamp alone, which ccache is told to overlook.
    # Clones and worktrees side by side share what one of them has built.
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()
find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

# Rewards and saved numbers must come out the same on every machine, so no fast-math.
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1")
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g -fno-omit-frame-pointer")
set(CMAKE_CXX_FLAGS_DEBUG "-O1 -g1")  # sanitizers are slow enough, and name file and line
add_compile_options(-ffp-contract=off)

if(GULPIX_SANITIZE)
    add_compile_options(-fsanitize=${GULPIX_SANITIZE} -fno-omit-frame-pointer)
    add_link_options(-fsanitize=${GULPIX_SANITIZE})
endif()

set(OUR_WARNINGS -Wall -Wextra -Wpedantic -Wshadow=local -Wnon-virtual-dtor -Woverloaded-virtual -Werror)
