// The depths of a camera's scene.
#include "depth_only"
#pragma cull back
