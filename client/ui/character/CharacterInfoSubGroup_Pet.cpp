/*
 * Shows the polymorph and the pet of the current preset, one row each, and redraws both on
 * PresetUpdateEvent. Refresh gives each card its number from the preset and then reads everything
 * else, even whether there is a card, back from the card. Each row holds two faces in one stack,
 * On with the card's details and Off with a note, and Refresh shows one of them.
 */
#include "client/ui/character/CharacterInfoSubGroup_Pet.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/store/PresetStore.h"
#include "client/ui/cards/CardItem.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UICommonNameValueItem.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox cardRow(std::string_view name, uint32_t noneText) {
    using namespace hint;
    const UiBox text = column({heading("NameLabel"), divider(),
                               scroll("View", {list<UICommonNameValueItem>("DescSimpleList")}).fill()});
    return stack(name, {row("On", {part("Card"), text.fill()}).pad(10).gap(12).look(theme::raised).over(),
                        stack("Off", {note("NoneLabel", noneText).noField().centered()})
                            .look(theme::sunken)
                            .over()
                            .hidden()})
        .as("CardItems")
        .fill();
}

// The rows fill CardItems in this order and Refresh finds them by eCardType, so the order here has
// to follow that enum.
COMPONENT(CharacterInfoSubGroup_Pet)
HINTS(CharacterInfoSubGroup_Pet,
      hint::column({cardRow("Polymorph", 91249003), cardRow("Pet", 91249004)}).gap(theme::gap))

void CharacterInfoSubGroup_Pet::onWake() {
    onEvent<&CharacterInfoSubGroup_Pet::Refresh>(this, PresetUpdateEvent);
}

void CharacterInfoSubGroup_Pet::Refresh() {
    using enum UILogic::eCardType;
    const PresetMainInfo& preset = PresetStore::instance()->current();
    for (auto [type, tid] : {std::pair(Polymorph, preset.PolymorphGsn), {Puppet, preset.PetGsn}}) {
        const CardData& shown = CardItems.at(size_t(type));
        // Init has to come first: Tid, Grade and CardName below are the card's own. Tid after Init
        // decides between the faces, not the number in the preset.
        shown.Card->Init(tid, type);
        const bool isOn = shown.Card->Tid != 0;
        shown.On->setActive(isOn);
        shown.Off->setActive(!isOn);
        // Without a card the name and the stats of the last one stay in the hidden face; they are
        // written anew before it is shown again.
        if (!isOn) continue;
        shown.Card->SetIsToolTip(true);
        shown.NameLabel->setText(UILogic::GetCardGradeName(int32_t(shown.Card->Grade), shown.Card->CardName));
        shown.Card->ShowStats(*shown.DescSimpleList);
    }
}

}  // namespace halvard
