#pragma once

// The scenes of the practice world, for states of the gallery and for tests.

#include "engine/objects/Routine.h"

namespace halvard::practice {
class Character;
struct Hero;
}  // namespace halvard::practice

namespace halvard::gallery {

// The player's character, with the first quest and its speech behind it.
practice::Character& createHero(const practice::Hero& hero);

// The client loads the stage of the character that has logged in (practice/play/Play.h), and from then on
// whichever the server sends it to.
Routine loadScene();

Routine enterWorld(practice::Hero hero);  // from the beginning, with all gifts

// Settings: such a character stands there. Screens that hide the world need only practice::loggedIn.
Routine village();
Routine meadow();

Routine loginScene();  // only the scene, without a server and without its screens

Routine toastsGone();  // what the player was told so far shows no more

}  // namespace halvard::gallery
