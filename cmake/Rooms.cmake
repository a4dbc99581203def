# A room is a folder with one purpose. Every source below it belongs to it: a new file needs no line anywhere.

# Makes the library of a top-level room.
function(add_room_library name)
    cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
    add_library(${name} STATIC)
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PUBLIC ${ARG_USES})
    set_up(${name} ${CMAKE_SOURCE_DIR}/${name})
endfunction()

# Makes a program from a folder; it lies at the top of the build folder and may use all rooms.
function(add_program name folder)
    add_executable(${name})
    target_link_libraries(${name} PRIVATE game)
    set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR})
    set_up(${name} ${CMAKE_CURRENT_SOURCE_DIR}/${folder})
endfunction()

function(set_up target folder)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    target_sources(${target} PRIVATE ${sources})
    target_compile_options(${target} PRIVATE ${OUR_WARNINGS})
    if(GULPIX_PRECOMPILE)
        target_precompile_headers(${target} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/precompiled.h)
    endif()
endfunction()
