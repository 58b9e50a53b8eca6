/*
 * Lets the player pick a target level for enchanting a rune and hands it to the caller's callback.
 * Opened resets the choice, ChoiceButton records one, and Start reports it and closes.
 */
#include "client/ui/runes/AutoRuneEnchantPanel.h"

#include "client/net/protocol/items.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIToggleTab.h"

namespace halvard {

// Choices 0, 1 and 2 give 4, 8 and 12, which must match the tab texts in levelPopup.
static constexpr uint32_t levelOfChoice(int32_t choice) {
    return 4 * uint32_t(choice + 1);
}

static UiBox levelPopup() {
    using namespace hint;
    constexpr uint32_t titleText = 91420001, questionText = 91420002, startText = 91420003;
    return popup(566, {header(title(titleText)), paragraph("Question", questionText).noField().lines(2),
                       tabs("Levels", {"+4", "+8", "+12"}),
                       footer({button("CanceButton", texts::cancel), mainButton("StartButton", startText)})});
}

SCREEN(AutoRuneEnchantPanel, "Popup/Rune/AutoRuneEnchantPanel")
HINTS(AutoRuneEnchantPanel, levelPopup())

void AutoRuneEnchantPanel::Init() {
    using enum eUISoundCommon;
    // ChoiceButton plays its own sound, so the default one would be heard on top of it.
    Levels->IsDefaultSound = false;
    onClick(StartButton, Confirm, bind<&AutoRuneEnchantPanel::Start>(this));
    onClick(CanceButton, Close, bind<&AutoRuneEnchantPanel::Close>(this));
}

void AutoRuneEnchantPanel::Opened(const Arguments& asked) {
    rune_ = asked.rune;
    callback_ = asked.chosen;
    // -1 stands for no choice, so Start refuses until a level is picked.
    choice_ = -1;
    Levels->Init_NoChangeInit(choice_, bind<&AutoRuneEnchantPanel::ChoiceButton>(this));
    // Levels already reached are only dimmed; a press still lands in ChoiceButton, which tells why
    // it is refused.
    for (int32_t choice = 0; const auto& button : Levels->GetButtonArr())
        button->get<Widget>()->setAlpha(isReached(choice++) ? 0.4f : 1);
}

// A rune of grade 8 has reached choices 0 and 1 but not 2. Without a rune nothing counts as
// reached.
bool AutoRuneEnchantPanel::isReached(int32_t choice) const {
    return rune_ && rune_->EnchantGrade >= levelOfChoice(choice);
}

void AutoRuneEnchantPanel::ChoiceButton(int32_t choice) {
    constexpr uint32_t reachedText = 10003514;
    SoundMgr::PlayUISound(eUISoundCommon::CheckBox);
    // Returns before choice_ changes, so an earlier valid choice stays.
    if (isReached(choice)) return refuseWith(reachedText);
    choice_ = choice;
    Levels->VisualSet(choice);
}

void AutoRuneEnchantPanel::Start() {
    constexpr uint32_t chooseText = 10003503;
    if (choice_ < 0) return refuseWith(chooseText);
    callback_(levelOfChoice(choice_));
    Close();
}

}  // namespace halvard
