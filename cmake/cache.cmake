# All checkouts of the project share one compiler cache, so no object may know the folder that it was built in: never
# hand a source file a full path, and name precompiled headers as they are included, [["engine/precompiled.h"]].
set(CMAKE_CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/cmake/compile.sh ${PROJECT_SOURCE_DIR})

# Stacks and test failures name files from the project's folder on. The compiler meets them by their full path in a
# precompiled header; ccache hands it all others as seen from the build folder.
file(RELATIVE_PATH way_to_project ${PROJECT_BINARY_DIR} ${PROJECT_SOURCE_DIR})
add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}/= -ffile-prefix-map=${way_to_project}= -fdebug-compilation-dir=.)

# CMake would also name the header's text, which isn't needed, by a full path that ccache doesn't recognise as one.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
