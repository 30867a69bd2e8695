# All checkouts of the project share one compiler cache, so no object may know the folder that it was built in: never
# hand a source file a full path, and name precompiled headers as they are included, [["engine/precompiled.h"]].
set(CMAKE_CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/cmake/compile.sh ${PROJECT_SOURCE_DIR})

# Stack traces and test failures name files by their path in the project. The compiler sees the files of a precompiled
# header by their full path, and all others, because of ccache, by their path from the build folder: both are shortened.
file(RELATIVE_PATH way_to_project ${PROJECT_BINARY_DIR} ${PROJECT_SOURCE_DIR})
add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}/= -ffile-prefix-map=${way_to_project}= -fdebug-compilation-dir=.)

# By default CMake also passes the header's source, which isn't needed here, by a full path that ccache doesn't
# recognise.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
