# tests/<folder>/ mirrors the source folders. One program for the engine, one for the game, one for the server,
# each run by CTest in shares, so that all cores are busy.
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)

function(gridlane_tests name)
  cmake_parse_arguments(PARSE_ARGV 1 arg "" "SHARES" "FOLDERS;LIBRARIES")
  gridlane_sources(sources ${arg_FOLDERS})
  if(NOT sources)
    return()
  endif()
  add_executable(${name} ${sources})
  target_link_libraries(${name} PRIVATE ${arg_LIBRARIES} GTest::gmock GTest::gtest GTest::gtest_main)
  target_precompile_headers(${name} PRIVATE tests/precompiled.h)
  target_compile_definitions(${name} PRIVATE GRIDLANE_SOURCE_DIR="${PROJECT_SOURCE_DIR}" GRIDLANE_BINARY_DIR="${PROJECT_BINARY_DIR}")
  math(EXPR last "${arg_SHARES} - 1")
  foreach(share RANGE ${last})
    add_test(NAME ${name}_${share} COMMAND ${name} --gtest_brief=1 WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
    set_tests_properties(${name}_${share} PROPERTIES
      ENVIRONMENT "GTEST_TOTAL_SHARDS=${arg_SHARES};GTEST_SHARD_INDEX=${share}" TIMEOUT 600)
  endforeach()
endfunction()

gridlane_tests(engine_tests SHARES 4 FOLDERS tests/engine LIBRARIES engine)
gridlane_tests(game_tests SHARES 8 LIBRARIES game engine FOLDERS tests/support tests/foundation tests/platform
  tests/cards tests/match tests/network tests/player tests/game tests/ui tests/contracts tests/features tests/tools)
if(TARGET server)
  gridlane_tests(server_tests SHARES 2 FOLDERS tests/support tests/server LIBRARIES server game engine)
  add_dependencies(server_tests gridlane-server)
endif()

add_test(NAME floors COMMAND ${PROJECT_SOURCE_DIR}/tools/floors/check_floors.sh)
add_test(NAME kill_while_saving COMMAND gridlane-kill-while-saving 300)

gridlane_sources(bench_sources bench)
if(bench_sources)
  add_executable(gridlane-bench ${bench_sources})
  target_link_libraries(gridlane-bench PRIVATE game engine benchmark::benchmark benchmark::benchmark_main)
  target_precompile_headers(gridlane-bench PRIVATE tests/precompiled.h)
endif()

# Every header compiles alone. Those with a source file of their own name are its first include; the others, mostly
# the words that folders share, get a source file here that includes nothing else.
file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${PROJECT_SOURCE_DIR} ${PROJECT_SOURCE_DIR}/*.h)
set(header_sources)
foreach(header ${headers})
  string(REGEX REPLACE "\\.h$" ".cpp" source ${header})
  if(header MATCHES "^(build|tests)/|precompiled\\.h$" OR EXISTS ${PROJECT_SOURCE_DIR}/${source})
    continue()
  endif()
  file(GENERATE OUTPUT headers/${source} CONTENT "#include \"${header}\"\n")
  list(APPEND header_sources ${PROJECT_BINARY_DIR}/headers/${source})
endforeach()
add_library(headers OBJECT ${header_sources})
target_link_libraries(headers PRIVATE game)
target_precompile_headers(headers REUSE_FROM game)
