#pragma once

// The categories of scenery, as the tags of its objects name them.

#include <string_view>

namespace halvard {

inline constexpr std::string_view LIGHT_TAG = "PointLight", GROUND_TAG = "Ground", BUSH_TAG = "Bush",
                                  GRASS_TAG = "Grass";
// The camera stays in front of it.
inline constexpr std::string_view NAVI_WALL_TAG = "Navi_CameraIn";
// These fade when they are in the camera's way.
inline constexpr std::string_view NAVI_PROP_TAG = "Navi_Transparent", DECO_TAG = "Deco_Props",
                                  TREE_TAG = "Tree";

}  // namespace halvard
