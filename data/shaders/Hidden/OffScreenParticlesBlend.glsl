// Lays the particles that were drawn at a lower resolution over the scene.
#include "copy"
#pragma blend mix
