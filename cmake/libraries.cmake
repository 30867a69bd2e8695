# Debian has packages for all libraries; cmake/packages.txt lists those that ./run and ./test install.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(Boost 1.74 REQUIRED CONFIG)
find_package(SQLiteCpp REQUIRED)
pkg_check_modules(packages REQUIRED IMPORTED_TARGET
  sdl2 epoxy egl freetype2 harfbuzz libpng openal libcurl openssl sqlite3 simdjson pugixml zlib icu-uc icu-i18n spdlog fmt)

add_library(gridlane_libraries INTERFACE)
target_include_directories(gridlane_libraries SYSTEM INTERFACE /usr/include/imgui ${Boost_INCLUDE_DIRS})
target_link_libraries(gridlane_libraries INTERFACE PkgConfig::packages Threads::Threads imgui stb ${CMAKE_DL_LIBS})
target_compile_definitions(gridlane_libraries INTERFACE SPDLOG_FMT_EXTERNAL GLM_FORCE_LEFT_HANDED GLM_ENABLE_EXPERIMENTAL)

# libbacktrace is among GCC's own files, beside headers that must not be found before clang's.
set(gcc_folder /usr/lib/gcc/${CMAKE_LIBRARY_ARCHITECTURE}/12)
find_library(backtrace_library backtrace PATHS ${gcc_folder} REQUIRED)
set_source_files_properties(${PROJECT_SOURCE_DIR}/engine/core/stack.cpp PROPERTIES COMPILE_OPTIONS "-idirafter;${gcc_folder}/include")
target_link_libraries(gridlane_libraries INTERFACE ${backtrace_library})
