/*
 * Fills the rows of text, sockets and collection marks in the item window. showLines makes as many
 * rows as there are lines and stacks them from top to bottom; InitItem fills one and returns its
 * height, from which the place of the next follows. Rows are kept and reused for other items, so
 * InitItem sets or hides each part anew.
 */
#include "client/ui/iteminfo/ItemInfoPopupItem.h"

#include "client/game/rules/items/LowMainObject.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/store/InventoryStore.h"
#include "client/ui/iteminfo/ItemInfoPopupJewelInfo.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {
namespace {

// 436 is the inner width of ItemInfoBody. The text gets 436 - 100 = 336, or 240 when a comparison
// of 96 stands beside it.
constexpr int kLineWidth = 436, kTitleWidth = 100, kTextWidth = kLineWidth - kTitleWidth,
              kComparisonWidth = 96;
constexpr float kLineGap = 6, kSpacerHeight = 20, kMarkHeight = 32, kSocketSize = 44;
constexpr uint32_t kNoSocketsText = 91210601;

// The text wraps at a fixed width, so its height grows with its length; InitItem relies on that to
// measure the row.
UiBox lineText(std::string_view name, int left, int width) {
    return hint::label(name)
        .font(18)
        .wraps()
        .width(float(width))
        .at(Pivot::TopLeft)
        .moved(float(left), 0)
        .with<Label>([](Label& label) { label.setSpacingY(int(kLineGap)); });
}

// Measures from the top edge of the title, downwards, and keeps x. With that edge at 10, a
// belowTop of 30 puts the part at -20.
void lowerTo(const Ref<SceneObject>& part, const Label& title, float belowTop) {
    const float top = title.object()->localPosition().y + title.rect().max.y;
    part->setLocalPosition({part->localPosition().x, top - belowTop, 0});
}

}  // namespace

COMPONENT(ItemInfoItemCollection)
HINTS(ItemInfoItemCollection,
      row(times(4, stack("Mark_{0}",
                         {stack("ParentObject",
                                {stack("CheckOn").look(theme::whitePlate).tint(theme::progress).over(),
                                 label("EnchantLabel").font(17).centered()})
                              .size(48, kMarkHeight - 4)
                              .look(theme::sunken)})
                       .as("CollectionInfoList")))
          .gap(4))

COMPONENT(ItemInfoPopupItem)
HINTS(ItemInfoPopupItem,
      stack({lineText("MainLabel", 0, kTitleWidth).tint(theme::dim),
             lineText("SubLabel", kTitleWidth, kTextWidth).touchable(),
             lineText("SubLabel2", kLineWidth - kComparisonWidth, kComparisonWidth).align(Pivot::TopRight),
             stack("StartLine").look(theme::line).size(kLineWidth, 2),
             part("CurItemCollctionInfo").at(Pivot::TopLeft).moved(kTitleWidth, 0),
             row("SoketInfo",
                 times(int(mostSockets), picture("Socket_{0}", kSocketSize).touchable().as("Sockets")))
                 .holding({icon("SoketDetailButton", theme::rightArrow, 28).touchable()})
                 .with<Grid>()
                 .at(Pivot::TopLeft)
                 .moved(kTitleWidth, 0),
             label("SoketNoneLabel", kNoSocketsText).font(17).width(kTextWidth).at(Pivot::TopRight)})
          .size(kLineWidth, kSocketSize))

void ItemInfoItemCollection::AddCollectionInfo(const std::vector<ItemLabelItemCollectionInfo>& slots) {
    // The first slot speaks for all of them. Stacked items have no enchant level, so their marks
    // stay without a number.
    const bool ofStacks =
        !slots.empty() && eItemType(slots[0].CollectionItemType) == eItemType::eItemType_Item;
    for (size_t i = 0; i < CollectionInfoList.size(); ++i) {
        const CollectionInfo& mark = CollectionInfoList[i];
        // The layout has four marks: those without a slot are hidden, and slots beyond the fourth
        // are not shown.
        mark.ParentObject->setActive(i < slots.size());
        if (i >= slots.size()) continue;
        mark.CheckOn->setActive(slots[i].isComplete);
        mark.EnchantLabel->setText(ofStacks ? "" : "+" + std::to_string(slots[i].Enchant));
        mark.EnchantLabel->color = slots[i].isComplete ? rgb(0, 0, 0) : theme::dim;
    }
}

float ItemInfoPopupItem::InitItem(const ItemLabelInfo& line, Action<> tapped) {
    using enum eItemInfoPopupTextContents;
    MainLabel->setText(line.MainText);
    // The width must be set before the heights are read below, because it decides where the text
    // wraps.
    SubLabel->setWidth(line.SubText2.empty() ? kTextWidth : kTextWidth - kComparisonWidth);
    SubLabel->setText(line.SubText);
    SubLabel2->setText(line.SubText2);
    const bool isSpacer = line.MainText.empty() && line.SubText.empty();
    // The taller of title and text decides, with a gap above and below: a text of 40 gives 40 + 12
    // = 52. A line without title and text is a spacer of 20.
    float height =
        isSpacer ? kSpacerHeight : float(std::max(MainLabel->height(), SubLabel->height())) + 2 * kLineGap;

    const bool isSocketLine = line.ContentsType == JewelSocketInfo;
    // The piece is looked up only for a socket line. If it can have no sockets, the label that
    // says so takes their place.
    const bool hasSockets =
        isSocketLine && ShowSockets(InventoryStore::instance()->GetEquipment(line.EquipGsn));
    SoketInfo->setActive(hasSockets);
    SoketNoneLabel->setActive(isSocketLine && !hasSockets);
    // Replaces the height of the text, since the sockets stand where the text would be: 44 + 12 =
    // 56.
    if (hasSockets) height = kSocketSize + 2 * kLineGap;

    const auto& slots = line.ItemLabelItemCollectionInfoList;
    CurItemCollctionInfo->AddCollectionInfo(slots);
    // Uses the height before the marks are added to it: below a text row of 52 they go 68 under
    // the top of the title, and the row then grows to 52 + 32 + 12 = 96.
    lowerTo(CurItemCollctionInfo->object(), *MainLabel, height + kMarkHeight / 2);
    if (!slots.empty()) height += kMarkHeight + 2 * kLineGap;

    StartLine->setActive(line.isShowLine);
    // Needs the final height. The line lies 7 below the top of the title, or 7 below the end of
    // the row if isEndLine is set: 59 for a height of 52.
    lowerTo(StartLine, *MainLabel, (line.isEndLine ? height : 0) + (kSpacerHeight - kLineGap) / 2);

    // A reused row still has the handlers of its former line, so they are set anew each time.
    for (const auto& socket : Sockets) onClick(socket->object(), tapped);
    onClick(SoketDetailButton, tapped);
    onClick(SubLabel->object(), tapped);
    // Plain text and drop places lead nowhere and take no touch. On a socket line the sockets and
    // the arrow take the taps instead.
    SubLabel->object()->get<TouchArea>()->setEnabled(line.ContentsType != NormalText && !isSocketLine &&
                                                     line.ContentsType != DropLocation_Locale);
    return height;
}

bool ItemInfoPopupItem::ShowSockets(const Rec<EquipmentInfo>& piece) {
    // Sockets below open can hold a jewel, those from there up to possible are shown closed, and
    // the rest are hidden. With 3 possible and 1 open, socket 0 is open and 1 and 2 are closed.
    const uint32_t possible = UILogic::GetJewelSlotCount(piece, true),
                   open = UILogic::GetJewelSlotCount(piece, false);
    for (uint32_t socket = 0; socket < Sockets.size(); ++socket) {
        Sockets[socket]->object()->setActive(socket < possible);
        const LowMainObject jewel(jewelInSocket(piece, socket));
        // The frame of an empty socket also stands in when the jewel's icon cannot be set.
        if (jewel.IsEmpty() || !UIMgr::SetSprite(Sockets[socket], jewel.IconName()))
            UIMgr::SetSprite(Sockets[socket], socket < open ? "socket_open" : "socket_closed");
    }
    // Sockets have been shown or hidden above, so the grid must arrange them again.
    SoketInfo->get<Grid>()->reposition();
    return possible > 0;
}

void UIItemInfoHelper::showLines(std::vector<Ref<ItemInfoPopupItem>>& rows,
                                 const std::vector<ItemLabelInfo>& lines,
                                 Action<const ItemLabelInfo&> tapped) {
    // The first row is the pattern for the clones, so the list must hold at least one row, even
    // for no lines.
    const auto first = rows.front()->object();
    while (rows.size() < lines.size())
        rows.push_back(clone(first, first->parent())->get<ItemInfoPopupItem>());
    // The first row is put back exactly here, so the list starts at the same height however often
    // it is filled.
    Vec3 place = first->localPosition();
    for (size_t i = 0; i < rows.size(); ++i) {
        // Rows left over from a longer list are hidden and kept for later.
        rows[i]->object()->setActive(i < lines.size());
        if (i >= lines.size()) continue;
        rows[i]->object()->setLocalPosition(place);
        // The handler keeps a copy of the line, as the caller's list may be gone by the time of
        // the tap.
        place.y -= rows[i]->InitItem(lines[i], [line = lines[i], tapped] { tapped(line); });
    }
}

}  // namespace halvard
