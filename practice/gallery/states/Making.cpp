/*
 * Shows making and salvaging, from choosing a recipe to the list of results. Some scenes click
 * through the real panels, with waits so that each popup exists before it is looked for. Others
 * build result records by hand and open the result panel directly, which gives the same picture on
 * every run. Several end with a wait that gives the panel time to play out.
 */
#include "client/net/protocol/making.h"
#include "client/data/ItemLookups.h"
#include "client/ui/making/DecompositionPanels.h"
#include "client/ui/making/DecompositionResultPanel.h"
#include "client/ui/making/MakingItemChangePanel.h"
#include "client/ui/making/MakingItemPanel.h"
#include "client/ui/making/MakingItemResultPanel.h"
#include "client/ui/making/MakingRows.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

constexpr uint32_t kPotion = 38501, kClaymore = 38532, kGauntlets = 38540, kWeaponScroll = 38511;

// The recipe is a template argument, so that showRecipe<kPotion> can be handed to state() as a
// function without parameters.
template <uint32_t recipe>
void showRecipe() {
    open<MakingItemPanel>({recipe});
}

Routine chooseMaterial() {
    showRecipe<kWeaponScroll>();
    co_await seconds(0.2f);
    raiseClick(findOne<MakingItemPanel>()->MakingItemMaterialItemList[0]->ChangeButton);
}

Routine brew() {
    showRecipe<kPotion>();
    co_await seconds(0.2f);
    const auto screen = findOne<MakingItemPanel>();
    raiseClick(screen->AddButton_10);
    raiseClick(screen->MakingButton);
    // The question appears only after the making button is clicked, so it can't be looked up
    // before this pause.
    co_await seconds(0.2f);
    raiseClick(findOne<UIPopupQuestion>()->ConfirmButton);
    co_await seconds(1.2f);
}

void showResults(uint32_t recipeTid, int attempts) {
    const auto recipe = LowDataMgr::GetMakeItemInfoInfo(recipeTid);
    Records<MakingItemResultInfo> results;
    for (int i = 0; i < attempts; ++i) {
        const auto result = results.emplace_back(makeRec<MakingItemResultInfo>());
        // Every third attempt fails, starting with the second: of 11 attempts, those with i = 1,
        // 4, 7 and 10. A great success needs i % 4 == 3 as well as a success, so i = 3 is one but
        // i = 7 is not. Three attempts give two plain successes and one failure.
        result->Success = i % 3 != 1;
        result->GreateSuccess = i % 4 == 3 && *result->Success;
        const auto potion = makeRec<ItemInfo>();
        potion->Tid = *result->GreateSuccess ? 901000002 : 901000001;
        // A failed attempt keeps an empty reward list. Success and GreateSuccess are read with a
        // star, so both must be set before this point.
        if (*result->Success) result->RewardItem.push_back(potion);
    }
    open<MakingItemResultPanel>({recipe, results});
}

Routine fewResults() {
    showResults(kPotion, 3);
    co_await seconds(3);
}

Routine manyResults() {
    showResults(kPotion, 11);
    // Eleven results get a longer wait than the three above.
    co_await seconds(10);
}

Routine salvage() {
    open<DecompositionPanel_New>();
    co_await seconds(0.4f);
    for (size_t grade : {0, 1}) raiseClick(findOne<DecompositionPanel_New>()->ItemGraceCheckBoxList[grade]);
}

Routine salvageRunes() {
    const auto screen = open<DecompositionPanel>();
    co_await seconds(0.4f);
    screen->TabGroup->OnEventClickToggle(1);
    // The slots are clicked only after the new tab has had time to fill them; at least two must be
    // there.
    co_await seconds(0.1f);
    for (size_t i = 0; i < 2; ++i) raiseClick(screen->Slots->slots()[i]->object());
}

Routine yields() {
    Records<ItemInfo> gains;
    // The first tid comes again at the end, which makes two separate entries for the same item.
    for (uint32_t tid : {903600021u, 903850001u, 903850002u, 903850003u, 903600021u}) {
        const auto gain = gains.emplace_back(makeRec<ItemInfo>());
        gain->Tid = tid;
        // The remainder gives each item a fixed count from 2 to 8. Here the counts are 4, 7, 8, 2
        // and 4.
        gain->Cnt = tid % 7 + 2;
    }
    open<DecompositionResultPanel>({gains});
    co_await seconds(1);
}

}  // namespace

// The salvage panels open in the village, the rest with just a logged-in hero.
GALLERY(Making, state<MakingItemPanel>("potions", showRecipe<kPotion>).in(practice::loggedIn),
        state<MakingItemPanel>("sword", showRecipe<kClaymore>).in(practice::loggedIn),
        state<MakingItemPanel>("closed", showRecipe<kGauntlets>).in(practice::loggedIn),
        state<MakingItemPanel>("run", brew).in(practice::loggedIn),
        state<MakingItemChangePanel>("", chooseMaterial).in(practice::loggedIn),
        state<MakingItemResultPanel>("few", fewResults).in(practice::loggedIn),
        state<MakingItemResultPanel>("many", manyResults).in(practice::loggedIn),
        state<DecompositionPanel_New>("", salvage).in(village),
        state<DecompositionPanel>("runes", salvageRunes).in(village),
        state<DecompositionResultPanel>("", yields).in(practice::loggedIn))

}  // namespace halvard::gallery
