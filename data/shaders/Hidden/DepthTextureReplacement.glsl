// Draws how far away the things in a camera's scene are.
#include "depth_only"
#pragma cull back
