# All packaged by Debian; cmake/packages.txt lists the packages that ./run and ./test install.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(Boost 1.74 REQUIRED)
pkg_check_modules(packages REQUIRED IMPORTED_TARGET
  sdl2 epoxy egl freetype2 harfbuzz libpng openal libcurl openssl sqlite3 simdjson pugixml zlib icu-uc icu-i18n spdlog fmt)

add_library(gridlane_libraries INTERFACE)
target_include_directories(gridlane_libraries SYSTEM INTERFACE /usr/include/imgui ${Boost_INCLUDE_DIRS})
target_link_libraries(gridlane_libraries INTERFACE PkgConfig::packages Threads::Threads imgui stb ${CMAKE_DL_LIBS})
target_compile_definitions(gridlane_libraries INTERFACE SPDLOG_FMT_EXTERNAL GLM_FORCE_LEFT_HANDED GLM_ENABLE_EXPERIMENTAL)
