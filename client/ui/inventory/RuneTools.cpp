/*
 * Lets the player filter the inventory's runes by set and have the unappraised ones appraised
 * together. ChooseSet is the one place that changes the current set; it updates the label and
 * closes the list but does not report the change, which a tap on a list entry does through the
 * callback given to Init. Init must therefore run before the player can tap anything. Suspend and
 * Resume put the filter aside and bring it back, and the visibility of the appraisal check box is
 * their only record of which state holds.
 */
#include "client/ui/inventory/RuneTools.h"

#include <map>

#include "client/data/Locale.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/requests/RuneRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/runes/RuneCalls.h"
#include "client/game/rules/stats/RuneSets.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/items.h"
#include "client/services/Popups.h"
#include "client/services/RedDotManager.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

constexpr uint32_t kAutoAppraiseText = 91210008;

// Read from the store at each call, so the answer is as current as the store. Only runes in the
// inventory whose AppraiseType is 0 count.
std::vector<uint32_t> unappraisedRunes() {
    std::vector<uint32_t> gsns;
    for (const auto& rune : InventoryStore::instance()->RuneInfos)
        if (isInInventory(*rune) && rune->AppraiseType == 0) gsns.push_back(rune->Gsn);
    return gsns;
}

}  // namespace

COMPONENT(RuneSetEntry)
HINTS(
    RuneSetEntry,
    row({picture("IconSprite", 40), label("NameLabel")}).height(48).pad(6, 0).look(theme::raised).touchable())

COMPONENT(RuneTools)
HINTS(RuneTools, row({row("RuneChangeButton", {label("RuneSetLabel").font(theme::smallFont).lines(2),
                                               icon("Icon", theme::upArrow, 22)})
                          .pad(12, 2)
                          .look(theme::plainFace)
                          .touchable()
                          .fill(),
                      checkBox("RuneAppraiseCheckBox", kAutoAppraiseText).font(theme::smallFont).width(164),
                      stack("RuneSettingButton", {scroll("View", {list<RuneSetEntry>("RuneSetList", 2)})})
                          .size(404, 190)
                          .pad(14)
                          .look(theme::window)
                          .touchable()
                          .layer()
                          .hidden()
                          .at(Pivot::Bottom)
                          .moved(0, 50)})
                     .height(44))

void RuneTools::Init(Action<> changed) {
    changed_ = std::move(changed);
    onClick(RuneChangeButton, eUISoundCommon::Confirm, bind<&RuneTools::ToggleSetList>(this));
    onClick(RuneAppraiseCheckBox, eUISoundCommon::CheckBox, bind<&RuneTools::ToggleAutoAppraise>(this));
}

void RuneTools::onEnable() {
    CheckSprite->setActive(RuneAutoAppraiseFlag());
    // Choosing the same set again renews the label and closes a list that was left open.
    ChooseSet(set_);
}

void RuneTools::Suspend(bool givesSetBack) {
    // Only the first of several calls saves the set. With set 3, Suspend(true) keeps 3 and
    // switches to 0; a second call finds the box hidden and does not overwrite the 3 with that 0.
    if (RuneAppraiseCheckBox->activeSelf()) setAfterwards_ = set_;
    if (!givesSetBack) setAfterwards_ = 0;
    RuneAppraiseCheckBox->setActive(false);
    // The callback is not run, so the caller has to list the runes anew itself. The same goes for
    // Resume.
    ChooseSet(0);
}

void RuneTools::Resume() {
    // Without a Suspend before it this does nothing; otherwise the saved value would replace the
    // set that the player has chosen since.
    if (RuneAppraiseCheckBox->activeSelf()) return;
    RuneAppraiseCheckBox->setActive(true);
    ChooseSet(setAfterwards_);
}

void RuneTools::ChooseSet(int32_t set) {
    set_ = set;
    const auto bonus = set ? UIFormula::GetSoulSetOption_SetSortNum(uint32_t(set)) : std::nullopt;
    // Set 0 reads as all, and a set without a row in the table gets an empty label.
    RuneSetLabel->setText(bonus ? bonus->GetSetOptionInvenText2(true) : set ? "" : GetLocale(texts::all));
    RuneSettingButton->setActive(false);
}

void RuneTools::ToggleSetList() {
    RuneSettingButton->setActive(!RuneSettingButton->activeSelf());
    // The entries are built only on opening, so their colours match the set chosen at that time.
    if (!RuneSettingButton->activeSelf()) return;
    // The map sorts by order number, and try_emplace keeps what is there already. Rows numbered 2,
    // 2 and 5 give the entries 0, 2 and 5, where 0 is the entry for all and has no row.
    std::map<int32_t, Row<SoulLowData::SoulSetOptionInfo>> sets{{0, nullptr}};  // the first row of each
    for (auto row : SoulLowData::SoulSetOptionInfoList) sets.try_emplace(int32_t(row->SetOrderNum), row);
    const auto entries = RuneSetList->Refresh<RuneSetEntry>(sets.size());
    for (size_t i = 0; const auto& [number, row] : sets) {
        RuneSetEntry& entry = *entries[i++];
        showSprite(entry.IconSprite, row ? row->SetIcon : "rune_all");
        entry.NameLabel->setText(GetLocale(row ? row->Name : texts::all));
        entry.NameLabel->color = number == set_ ? theme::gold : theme::plain;
        // The number is copied into the handler because the map is gone by the time of a tap. The
        // set must change before changed_ runs, so that a listener that asks for runeSet gets the
        // new one.
        onClick(entry.object(), eUISoundCommon::Tab, bind(this, [this, set = number] {
                    ChooseSet(set);
                    changed_();
                }));
    }
}

void RuneTools::ToggleAutoAppraise() {
    constexpr uint32_t appraiseAllText = 10002503;
    const bool isOn = !RuneAutoAppraiseFlag();
    // Stored before the question is asked, so the setting stays on even if the player does not
    // want the present runes appraised.
    setRuneAutoAppraiseFlag(isOn);
    CheckSprite->setActive(isOn);
    if (!isOn || unappraisedRunes().empty()) return;
    const auto confirmed = bind(this, [this] {
        SoundMgr::PlayTableSound("Rune_take", eSoundLayer::All);
        StartAllAppraise();
    });
    askPlayer(GetLocale(appraiseAllText), confirmed);
}

void RuneTools::StartAllAppraise() {
    constexpr uint32_t noneText = 10002504, doneText = 10002505;
    constexpr float briefly = 0.5f;
    // Gathered again rather than handed over, since the store may have changed while the question
    // was open.
    const auto runes = unappraisedRunes();
    if (runes.empty()) return UIMgr::ShowToastErrorMessagePanel(GetLocale(noneText), briefly);
    // Holds a copy of the callback instead of this, so the reply does not depend on the component
    // still being there.
    const auto done = [changed = changed_] {
        RedDotManager::OnEventRuneAppraise();
        UIMgr::ShowToastMessagePanel(GetLocale(doneText), briefly);
        changed();
    };
    MClient::RuneAppraise(runes, UILogic::replyTo(done, UILogic::Wait::Unchecked));
}

}  // namespace halvard
