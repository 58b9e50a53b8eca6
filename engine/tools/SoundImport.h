#pragma once

// Turns the WAV files of a bundle (16 bits, one or two channels) into Ogg Vorbis, the one form that the
// client plays.

#include "engine/data/Pack.h"

namespace halvard {

// False, with the file's name and the reason in the log, if one cannot be read.
bool importSounds(AssetBytes& assets);

}  // namespace halvard
