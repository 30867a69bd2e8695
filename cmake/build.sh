# Shared by ./run and ./test: installs what is missing, then builds targets of a preset.

install_missing_packages() {
    local missing
    missing=$(comm -23 <(sort cmake/packages.txt) <(dpkg-query -W -f '${db:Status-Abbrev}${Package}\n' | sed -n 's/^ii //p' | sort -u))
    [ -z "$missing" ] && return
    echo "Installing packages that the build needs:" $missing >&2
    local sudo=
    [ "$(id -u)" = 0 ] || sudo=sudo
    # One call of sudo for both, because it asks those who may not use it for their password each time. The packages are
    # tried even if the update fails, which it also does for sources that have nothing to do with them.
    # shellcheck disable=SC2086
    if ! $sudo sh -c 'apt-get update -qq
            DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@"' sh $missing >&2; then
        echo "They couldn't be installed, for the reason above. Mend that and start again. If you may not use sudo," >&2
        echo "run this as root first, or ask somebody who can:" >&2
        echo "  apt-get update" >&2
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
