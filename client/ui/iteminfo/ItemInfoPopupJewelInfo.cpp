/*
 * Fills a window with the sockets of one piece of equipment, a group per socket. Show takes the
 * number of open sockets from the piece, looks up the jewel in each socket and hands it to
 * AddJewelInfo, which writes icon, name and option lines. When that returns false,
 * OnSettingNoneSlot gives the group the look of an empty socket. The option text comes from
 * jewelOptionLines, which pairs a jewel's options at grade 0 with those at its present grade and
 * needs no window.
 */
#include "client/ui/iteminfo/ItemInfoPopupJewelInfo.h"

#include "client/base/Join.h"
#include "client/data/Locale.h"
#include "client/game/rules/iteminfo/ItemLines.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/rules/stats/EquipOptions.h"
#include "client/game/store/InventoryStore.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t kSocketsTitle = 10000541, kNoSocketYetText = 91210602;

COMPONENT(ItemInfoPopupJewelInfo)
HINTS(
    ItemInfoPopupJewelInfo,
    window({header(heading("Title", kSocketsTitle).centered(), "CloseButton"),
            stack({column(times(int(mostSockets),
                                stack("Socket_{0}",
                                      {row("GroupObject",
                                           {picture("IconSprite", 56),
                                            column({label("TitleLabel"),
                                                    note("Contents").lines(3).font(18).align(Pivot::TopLeft)})
                                                .gap(4)})
                                           .pad(12, 6)
                                           .gap(12)
                                           .look(theme::raised)})
                                    .as("JewelGroups"))),
                   paragraph("NotSocketInfomationLabel", kNoSocketYetText)})})
        .gap(theme::gap)
        .size(452, 574))

static std::string jewelOptionLine(const UIItemInfoHelper::EnchantedStat& stat) {
    std::string line = "[d3d3d3]" + stat.current.StatName;
    if (stat.base) line += " [f7c056]" + UIFormula::signedValue(*stat.base);
    const double without = stat.base ? stat.base->ConvertValue : 0;
    // The gain is written only if the value has grown. With a base of 10 and a current 14 the gap
    // is measured from 10; a stat without a base counts from 0, so its whole value appears as the
    // gain.
    if (stat.current.ConvertValue > without)
        line += formatText(" [57c316](+{0})", stat.current.GetGapConverValueString2(without));
    return line;
}

std::optional<std::string> jewelOptionLines(const LowMainObject& jewel, std::string_view separator) {
    // Grade 0 gives the share of the bare jewel, the second call the total at its grade. Without
    // both there is nothing to pair.
    const auto base = UIFormula::GetAllJewelOptinData(jewel.TID(), 0);
    const auto current = UIFormula::GetAllJewelOptinData(jewel.TID(), jewel.EnchantGrade());
    if (!base || !current) return std::nullopt;
    return join(UIItemInfoHelper::pairStats(*base, *current), separator, jewelOptionLine);
}

Rec<JewelInfo> jewelInSocket(const Rec<EquipmentInfo>& piece, uint32_t socket) {
    if (!piece) return nullptr;
    // Sockets count from 0 here. An entry with a gsn of 0 holds no jewel and is passed over.
    for (const auto& entry : piece->listEquipmentJewelInfo)
        if (entry->EquipSlot == socket && entry->EquipJewelGsn != 0)
            return InventoryStore::instance()->GetJewelInfo(entry->EquipJewelGsn);
    return nullptr;
}

void ItemInfoPopupJewelInfo::onWake() {
    onClick(CloseButton, eUISoundCommon::Close, bind(this, [this] { object()->setActive(false); }));
}

void ItemInfoPopupJewelInfo::Show(const Rec<EquipmentInfo>& piece) {
    object()->setActive(true);
    const uint32_t open = UILogic::GetJewelSlotCount(piece, false);
    NotSocketInfomationLabel->setActive(open == 0);
    // Groups beyond the open count are written too and merely hidden, so none keeps the text of an
    // earlier piece. With 2 open sockets, groups 0 and 1 show, 2 and 3 don't.
    for (uint32_t socket = 0; socket < JewelGroups.size(); ++socket) {
        JewelGroups[socket].GroupObject->setActive(socket < open);
        if (!AddJewelInfo(socket, jewelInSocket(piece, socket))) OnSettingNoneSlot(socket);
    }
}

bool ItemInfoPopupJewelInfo::AddJewelInfo(uint32_t socket, const Rec<JewelInfo>& jewel) {
    const LowMainObject item(jewel);
    const auto options = jewelOptionLines(item);
    // Leaves before touching the group, so that Show can fill it as empty.
    if (!options) return false;
    const JewelGroupInfo& group = JewelGroups[socket];
    UIMgr::SetSprite(group.IconSprite, item.IconName());
    group.TitleLabel->setText("[F7C056]" + UIItemInfoHelper::ItemNameLabel(item));
    group.Contents->setText(*options);
    return true;
}

void ItemInfoPopupJewelInfo::OnSettingNoneSlot(uint32_t socket) {
    constexpr uint32_t emptyText = 10000540;
    const JewelGroupInfo& group = JewelGroups[socket];
    UIMgr::SetSprite(group.IconSprite, "socket_open");
    group.TitleLabel->setText(GetLocale(emptyText, socket + 1));
    group.Contents->setText("[BCBCBC]-");
}

}  // namespace halvard
