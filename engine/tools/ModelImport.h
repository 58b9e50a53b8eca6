#pragma once

// Turns glTF models into our own assets, as docs/models.md describes. Only the packer links this.

#include "engine/data/Pack.h"

namespace halvard {

// Among the sources of a bundle, each model and its buffers give way to the assets made of them. False, with
// the model's name and the reason in the log, if one is broken.
bool importModels(AssetBytes& assets);

}  // namespace halvard
