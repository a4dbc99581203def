# A room is a folder with one purpose. Its CMakeLists.txt lists its sources with room_sources().

# Makes the library of a top-level room from the sources that the room and its sub-rooms list.
function(add_room_library name)
    cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
    add_library(${name} STATIC)
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PUBLIC ${ARG_USES})
    target_compile_options(${name} PRIVATE ${OUR_WARNINGS})
    precompile_headers(${name})
    add_subdirectory(${name})
endfunction()

# Makes a program that may use all rooms. Its folder lists its sources as rooms do.
function(add_program name)
    add_executable(${name})
    target_link_libraries(${name} PRIVATE game)
    target_compile_options(${name} PRIVATE ${OUR_WARNINGS})
    precompile_headers(${name})
endfunction()

function(precompile_headers name)
    if(GULPIX_PRECOMPILE)
        target_precompile_headers(${name} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/precompiled.h)
    endif()
endfunction()

# Adds every folder below the current one that lists its sources.
function(add_sub_rooms)
    file(GLOB lists CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*/CMakeLists.txt)
    foreach(list ${lists})
        get_filename_component(room ${list} DIRECTORY)
        add_subdirectory(${room})
    endforeach()
endfunction()

# Adds sources of the current folder to a target.
function(room_sources target)
    foreach(source ${ARGN})
        target_sources(${target} PRIVATE ${CMAKE_CURRENT_SOURCE_DIR}/${source})
        set_property(GLOBAL APPEND PROPERTY LISTED_SOURCES ${CMAKE_CURRENT_SOURCE_DIR}/${source})
    endforeach()
endfunction()

# A forgotten source compiles nowhere and nobody notices: stop the build instead.
function(report_sources_without_target)
    get_property(listed GLOBAL PROPERTY LISTED_SOURCES)
    set(forgotten)
    foreach(room engine framework utilities game apps tests bench)
        file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${room}/*.cpp)
        list(APPEND forgotten ${found})
    endforeach()
    list(REMOVE_ITEM forgotten ${listed})
    if(forgotten)
        list(JOIN forgotten "\n  " text)
        message(FATAL_ERROR "These sources belong to no target; list them in their folder's CMakeLists.txt:\n  ${text}")
    endif()
endfunction()
