// Looking into maps.
#pragma once

namespace gridlane {

/// What the map has under the key; null, or 0, when it has nothing.
template <class Map>
typename Map::mapped_type ValueOrNone(const Map& map, const typename Map::key_type& key) {
    auto found = map.find(key);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

}  // namespace gridlane
