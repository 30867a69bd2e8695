#!/usr/bin/env bash
# Takes the pictures of the README again. Needs a built gridlane-play, and ImageMagick.
set -euo pipefail
cd "$(dirname "$0")/../.."
taken=$(mktemp -d)
trap 'rm -r "$taken"' EXIT
for script in docs/pictures/*.play; do
    build/release/gridlane-play "$script" --pictures "$taken"
done
for name in garage race pack war_map; do
    convert "$taken/$name.png" -resize 960x540 -quality 88 "docs/pictures/$name.jpg"
done
