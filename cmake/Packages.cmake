# The libraries, all of them Debian packages; `packages.txt` lists what has to be installed.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(SDL2 REQUIRED)
find_package(Bullet REQUIRED)
find_package(pugixml REQUIRED)
find_package(spdlog REQUIRED)
find_package(ZLIB REQUIRED)
find_package(PNG REQUIRED)
find_package(benchmark REQUIRED)
pkg_check_modules(GLES REQUIRED IMPORTED_TARGET glesv2 egl)
pkg_check_modules(TEXT REQUIRED IMPORTED_TARGET freetype2 harfbuzz fribidi)
pkg_check_modules(OPENAL REQUIRED IMPORTED_TARGET openal)

# Not every system can tell a program's stack: a phone or a browser may not.
include(CheckCXXSymbolExists)
check_cxx_symbol_exists(backtrace execinfo.h HAS_BACKTRACE)

add_library(packages INTERFACE)
target_link_libraries(packages INTERFACE
    SDL2::SDL2 pugixml::pugixml spdlog::spdlog fmt::fmt ZLIB::ZLIB PNG::PNG Threads::Threads
    PkgConfig::GLES PkgConfig::TEXT PkgConfig::OPENAL
    BulletDynamics BulletCollision LinearMath Detour Recast)
target_include_directories(packages SYSTEM INTERFACE ${BULLET_INCLUDE_DIRS} /usr/include/recastnavigation)
target_compile_definitions(packages INTERFACE
    GLM_FORCE_LEFT_HANDED GLM_ENABLE_EXPERIMENTAL)
