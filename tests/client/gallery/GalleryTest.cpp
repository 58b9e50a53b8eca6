/*
 * Brings up each state of the gallery with the sample tables and expects no visible fault on the
 * screen. A second test proves that the search for faults works at all: it opens a panel that is
 * broken on purpose and compares the whole report.
 */
#include "practice/gallery/Gallery.h"

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Touch.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace gallery {
// GoogleTest finds this by the namespace of State, so it must stay in gallery; failures then show
// the name of the state.
void PrintTo(const State& state, std::ostream* out) {
    *out << state.name;
}
}  // namespace gallery

struct BrokenPanel : UIBasePanel {};
// Holds one example of each fault that the report below lists. "Sound" is the counterexample and
// must not turn up there.
SCREEN(BrokenPanel, "Test/BrokenPanel")
HINTS(BrokenPanel,
      column({label("NoText", 404), picture("NoPicture"), icon("Unknown", "no_such_sprite"),
              stack({label("First", "one"), label("Second", "two")}),
              label("Squeezed", "far too many words for its room").width(60),
              label("Scaled", "readable at full size").width(140).scaled(0.5f),
              stack({button("Lower"), button("Upper").moved(40, 0)}), button("Outside").moved(560, 0),
              smallButton("Narrow", "a caption that grows").grows(), button("Sound", "Fine")}))

namespace {

std::vector<gallery::State> statesOfTheClient() {
    auto states = gallery::allStates();
    // The broken panel is registered like the real screens, so its path has to be filtered out
    // here.
    std::erase_if(states, [](const auto& state) { return screenPath(*state.screen).starts_with("Test/"); });
    return states;
}

struct Gallery : ScreenTest, testing::WithParamInterface<gallery::State> {};

TEST_P(Gallery, ShowsNoFault) {
    gallery::mountContent();
    loadSampleTables();
    ASSERT_TRUE(gallery::bringUp(GetParam(), [this](float seconds) { engine.frame(seconds); }));
    expectNoFaults();
}

INSTANTIATE_TEST_SUITE_P(, Gallery, testing::ValuesIn(statesOfTheClient()), [](const auto& info) {
    std::string name = info.param.name;
    // GoogleTest takes only letters, digits and underscores in these names. The letter is unsigned
    // because isalnum is undefined for negative values.
    std::ranges::replace_if(
        name, [](unsigned char letter) { return !std::isalnum(letter); }, '_');
    return name;
});

TEST_F(ScreenTest, EachKindOfFaultIsFound) {
    expectLog("no_such_sprite");
    auto panel = open<BrokenPanel>();
    for (auto name : {"Lower", "Upper", "Outside", "Narrow", "Sound"})
        onClick(panel->object()->child(name), [] {});
    std::string found;
    for (std::string fault : gallery::faultsOnScreen()) {
        // A fault can name two objects, as in "First runs into Second", so the path is removed
        // wherever it occurs.
        const std::string path = panel->object()->path() + "/";
        while (fault.find(path) != fault.npos) fault.erase(fault.find(path), path.size());
        found += fault + "\n";
    }
    // The faults are expected in alphabetical order, not in the order of the panel's hints.
    EXPECT_EQ(found, R"(First runs into Second
Lower is covered by Upper
Narrow/Label leaves its button
NoPicture has no picture
NoText lacks its text: (Error)Not Found Locale(404)
Outside leaves the view
Scaled has too little room for "readable at full size"
Squeezed has too little room for "far too many words for its room"
Unknown shows "no_such_sprite", which no atlas has
)");
}

}  // namespace
}  // namespace halvard
