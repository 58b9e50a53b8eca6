/*
 * Opens the tutorial of a quest and plays it up to a wanted step by pressing whatever it
 * highlights. Quest and step are template arguments, so each pair gives a routine without
 * parameters that the gallery can take like any other.
 */
#include "client/data/Codes.h"
#include "client/data/tables/TutorialLowData.h"
#include "client/ui/tutorial/TutorialHighlight.h"
#include "client/ui/tutorial/UITutorialPanel.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"

namespace halvard::gallery {

// Somebody has followed the tutorial of this quest up to this step.
template <uint32_t quest, int step>
static Routine guided() {
    const auto tutorial = open<UITutorialPanel>({quest});
    // Steps count from 1, and those before the wanted one are carried out. guided<25002, 3>
    // presses through steps 1 and 2 and stops with 3 on show; with step 1 the loop does not run.
    for (int done = 1; done < step; ++done) {
        co_await seconds(1.2f);
        // Fetched anew in each round, after the wait, because every step brings its own highlight.
        const auto light = tutorial->Highlights.at(0);
        // A step that asks for a double click gets this extra click besides the one that follows
        // for every step.
        if (light->row().TutorialButtonType == uint8_t(eTutorialButtonType::DoubleClick))
            raiseClick(light->TouchObject);
        raiseClick(light->TouchObject);
    }
    co_await seconds(1);
}

GALLERY(Tutorials, state<UITutorialPanel>("bag", guided<25002, 1>).in(village),
        state<UITutorialPanel>("weapon", guided<25002, 2>).in(village),
        state<UITutorialPanel>("worn", guided<25002, 3>).in(village),
        state<UITutorialPanel>("battle", guided<25003, 1>).in(meadow),
        state<UITutorialPanel>("quick slot", guided<25004, 3>).in(meadow),
        state<UITutorialPanel>("skill", guided<25005, 2>).in(village),
        state<UITutorialPanel>("bullet", guided<25006, 1>).in(village),
        state<UITutorialPanel>("smithy", guided<25101, 2>).in(village),
        state<UITutorialPanel>("enchanting", guided<25101, 5>).in(village),
        state<UITutorialPanel>("shape", guided<25105, 3>).in(village),
        state<UITutorialPanel>("recipe", guided<25103, 3>).in(village))

}  // namespace halvard::gallery
