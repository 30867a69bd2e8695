# tests/<folder>/ mirrors the source folders. CTest runs two programs, one for the engine and one for the game with its
# server, each in shares, so that all cores are busy.
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)

# Test code isn't optimised, because it runs only once. The code that it tests is built as for the player.
add_library(test_code INTERFACE)
target_link_libraries(test_code INTERFACE engine GTest::gmock GTest::gtest)
target_compile_options(test_code INTERFACE -O0)
target_compile_definitions(test_code INTERFACE GRIDLANE_SOURCE_DIR=".")

add_library(test_main OBJECT tests/main.cpp)
target_link_libraries(test_main PRIVATE test_code)
target_precompile_headers(test_main PRIVATE [["tests/precompiled.h"]])

# The sources of each folder of tests/ and of tests/features/ become the objects <folder>_tests_objects.
gridlane_sources(test_sources tests)
list(REMOVE_ITEM test_sources ${PROJECT_SOURCE_DIR}/tests/main.cpp)
set(test_folders)
foreach(source ${test_sources})
  file(RELATIVE_PATH place ${PROJECT_SOURCE_DIR}/tests ${source})
  if(NOT place MATCHES "^(features/)?([^/]+)/")
    message(FATAL_ERROR "tests/${place} belongs into the folder of what it tests.")
  endif()
  set(folder ${CMAKE_MATCH_2})
  if(NOT folder IN_LIST test_folders)
    list(APPEND test_folders ${folder})
    add_library(${folder}_tests_objects OBJECT)
    target_link_libraries(${folder}_tests_objects PRIVATE test_code)
    target_precompile_headers(${folder}_tests_objects REUSE_FROM test_main)
  endif()
  target_sources(${folder}_tests_objects PRIVATE ${source})
endforeach()

# The linker keeps the first copy of an inline function, so the optimised libraries must be named before the tests.
function(gridlane_test_program name)
  list(TRANSFORM ARGN REPLACE ".+" "$<TARGET_OBJECTS:\\0>" OUTPUT_VARIABLE objects)
  add_executable(${name} ${objects} $<TARGET_OBJECTS:test_main>)
  target_link_libraries(${name} PRIVATE gridlane_libraries GTest::gmock GTest::gtest)
  if(server IN_LIST ARGN)
    target_link_libraries(${name} PRIVATE SQLiteCpp)
  endif()
endfunction()

# Without large pages and large steps, a short journey spends a quarter of its time on asking the system for memory.
set(large_pages GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=16777216:glibc.malloc.mmap_threshold=33554432)

function(gridlane_run_in_shares program shares)
  math(EXPR last "${shares} - 1")
  foreach(share RANGE ${last})
    add_test(NAME ${program}_${share} COMMAND ${program} --gtest_brief=1)
    set_tests_properties(${program}_${share} PROPERTIES
      ENVIRONMENT "GTEST_TOTAL_SHARDS=${shares};GTEST_SHARD_INDEX=${share};${large_pages}" TIMEOUT 1800)
  endforeach()
endfunction()

gridlane_test_program(engine_tests engine engine_tests_objects)
gridlane_run_in_shares(engine_tests 4)

# Each folder also makes a program of its own when it is asked for (cards_tests, home_tests), so that work on one folder
# doesn't need the tests of all others.
set(tested engine game server tools play support_tests_objects)
list(REMOVE_ITEM test_folders engine support)
set(all_test_objects)
foreach(folder ${test_folders})
  gridlane_test_program(${folder}_tests ${tested} ${folder}_tests_objects)
  set_target_properties(${folder}_tests PROPERTIES EXCLUDE_FROM_ALL ON)
  list(APPEND all_test_objects ${folder}_tests_objects)
endforeach()
gridlane_test_program(gridlane-tests ${tested} ${all_test_objects})
# There are many more shares than cores, so that no core is idle while the last long journeys run.
gridlane_run_in_shares(gridlane-tests 64)
# Some tests check how the game starts its server, and need the server's program.
add_dependencies(gridlane-tests gridlane-server)
add_dependencies(server_tests gridlane-server)
# Some journeys start these programs: a second game beside their own, or the game as the player starts it.
add_dependencies(gridlane-tests gridlane-play gridlane)
add_dependencies(journeys_tests gridlane-play gridlane gridlane-server)
add_dependencies(clubs_tests gridlane-play)
add_dependencies(events_tests gridlane-play)

add_test(NAME lab_starts COMMAND gridlane-lab Download --headless --frames 60 --data ${PROJECT_BINARY_DIR}/lab-data)
add_test(NAME rehearsal COMMAND gridlane-rehearsal ${PROJECT_BINARY_DIR}/rehearsed done)
# At the end the driver may drop shaders that it has yet to write to the disk, without freeing them.
set_tests_properties(rehearsal PROPERTIES ENVIRONMENT "ASAN_OPTIONS=detect_leaks=0")
add_test(NAME first_start COMMAND gridlane-play tests/journeys/first_start.play WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
add_test(NAME first_start_in_german COMMAND gridlane-play tests/journeys/first_start.play --language DE --window 1024x768
  WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})

add_test(NAME kill_while_saving COMMAND gridlane-kill-while-saving 300)
add_test(NAME floors COMMAND ${PROJECT_SOURCE_DIR}/tools/floors/check_floors.sh)

gridlane_sources(bench_sources bench)
add_executable(gridlane-bench ${bench_sources})
target_link_libraries(gridlane-bench PRIVATE play tools server game engine benchmark::benchmark)
target_precompile_headers(gridlane-bench REUSE_FROM game)
add_dependencies(gridlane-bench gridlane gridlane-server)  # some benchmarks start the game as the player does

# Every header must compile on its own. A header with a source file of the same name is included first there, which
# proves it. Each of the others gets a source file here that includes nothing else.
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
