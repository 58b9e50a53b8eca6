#pragma once

// What a player would see as broken.

#include <string>
#include <vector>

namespace halvard::gallery {

// Of all that the screens show, at the narrowest and at the widest view; two frames pass. Each fault names
// its object: an id without a text, a sprite without a picture, a text that is too small or leaves its button
// or the view, texts that run into each other, a button that is covered or off the view.
//
// What lies in another screen, in a layer(), or behind a shade may be covered.
std::vector<std::string> faultsOnScreen();

}  // namespace halvard::gallery
