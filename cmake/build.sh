# Shared by ./run and ./test: installs what is missing, then builds targets of a preset.

install_missing_packages() {
    local missing
    missing=$(comm -23 <(sort cmake/packages.txt) <(dpkg-query -W -f '${db:Status-Abbrev}${Package}\n' | sed -n 's/^ii //p' | sort -u))
    [ -z "$missing" ] && return
    local sudo=
    [ "$(id -u)" = 0 ] || sudo=sudo
    echo "Installing packages that the build needs:" $missing >&2
    # The update also fails for sources that have nothing to do with these packages.
    # shellcheck disable=SC2086
    if ! { $sudo apt-get update -qq; $sudo env DEBIAN_FRONTEND=noninteractive \
            apt-get install -y -qq --no-install-recommends $missing >&2; }; then
        echo "That didn't work. Let somebody who may do so install them, and start again:" >&2
        echo "  apt-get install --no-install-recommends" $missing >&2
        exit 1
    fi
}

build() {
    local preset=$1
    shift
    install_missing_packages
    # The build folder names the project by its full path, so it is set up anew after the project was moved.
    if ! [ -f "build/$preset/build.ninja" ] ||
            ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "build/$preset/CMakeCache.txt"; then
        cmake --fresh --preset "$preset" >&2
    fi
    echo "Building ($preset)..." >&2
    cmake --build "build/$preset" --target "$@" >&2
}
