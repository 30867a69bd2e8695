#!/bin/sh
# Runs one call of the compiler through ccache, so that all checkouts of the project share their objects.
# Usage: compile.sh PROJECT_FOLDER COMPILER ARGUMENT...
project=$1
shift

# Without large pages and large steps, the compiler spends a fifth of its time on asking the system for memory.
export GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864:glibc.malloc.mmap_threshold=33554432

# ccache recognises an object by the compiler's arguments and by all files that it read, including those of the
# precompiled header.
export CCACHE_DEPEND=1 CCACHE_NOHASHDIR=1 CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_ctime

case "$*" in
    *-emit-pch*)
        # A precompiled header contains the full paths of its checkout, so other checkouts can't use it. Its bytes must
        # not decide which objects can be shared either: ccache reads this checksum instead, which is the same
        # everywhere.
        for argument; do
            [ "$previous" = -o ] && echo precompiled >"$argument.sum"
            previous=$argument
        done
        "$@" || exit
        sleep 1  # ccache stores no object if one of its files was written in the same second
        exit
        ;;
esac
CCACHE_BASEDIR=$project CCACHE_PCH_EXTSUM=1 exec ccache "$@"
