#!/bin/sh
# Runs one call of the compiler through ccache, so that all checkouts of the project share their objects.
# Usage: compile.sh PROJECT_FOLDER COMPILER ARGUMENT...
project=$1
shift

# A fifth of the compiler's time goes into asking the system for memory, unless it gets it in large pages and steps.
export GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864:glibc.malloc.mmap_threshold=33554432

# An object is known by its arguments and by the files that it read, those in its precompiled header among them.
export CCACHE_DEPEND=1 CCACHE_NOHASHDIR=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_ctime

case "$*" in
    *-emit-pch*)
        # A precompiled header holds the full paths of its checkout and is of no use to another. Objects must not be
        # known by its bytes, so ccache is given a checksum to read in its place that is the same everywhere.
        for argument; do
            [ "$previous" = -o ] && echo precompiled >"$argument.sum"
            previous=$argument
        done
        "$@" || exit
        sleep 1  # ccache keeps nothing that was made from a file of this very second
        exit
        ;;
esac
CCACHE_BASEDIR=$project CCACHE_PCH_EXTSUM=1 exec ccache "$@"
