#!/usr/bin/env bash
# Lists every include of a file from a higher floor; docs/architecture.md explains the floors. Fails if there is any.
set -euo pipefail
cd "$(dirname "$0")/../.."

floors=(engine foundation contracts platform network cards match player ui features game server spare tools)

found=0
for floor in "${!floors[@]}"; do
    above=$(printf '%s|' "${floors[@]:floor+1}" tests)bench
    if grep -rnE --include='*.h' --include='*.cpp' "^#include \"($above)/" "${floors[floor]}"; then
        found=1
    fi
done
if [ "$found" = 1 ]; then
    echo "These includes run upwards. Move the class, announce it, or give it an interface in contracts/." >&2
fi
exit "$found"
