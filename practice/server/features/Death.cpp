// What deaths cost, and buying it back.

#include "client/net/protocol/death.h"
#include "client/data/ConfigLookups.h"
#include "client/data/ItemLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ExpLowData.h"
#include "client/data/tables/PVPLowData.h"
#include "client/game/rules/death/Recovery.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/events.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/storage.h"
#include "practice/server/Days.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/Things.h"

namespace halvard::practice {
namespace {

constexpr uint32_t keptAside = 2;  // a Position of pieces

// Both dates have to parse, as the results are used unchecked.
double secondsSince(const std::string& date) {
    return (*DateTime::parse(Server::date()) - *DateTime::parse(date)).totalSeconds();
}

// A free one, or the one that was filled first.
template <class T, class Content>
Rec<T> slotForLoss(Records<T>& losses, uint32_t slots, Content T::*content) {
    // Ids run from 1 to slots, and records that are missing are created on the way. With every
    // slot filled, the one with the earliest date is returned for the caller to overwrite; with no
    // slots at all the result is null. The dates are compared as they are stored, so their order
    // as text has to be their order in time.
    Rec<T> oldest;
    for (uint32_t id = 1; id <= slots; ++id) {
        auto loss = findBy(losses, &T::SlotId, id);
        if (!loss) {
            loss = losses.emplace_back(makeRec<T>());
            loss->SlotId = id;
        }
        if ((*loss).*content == 0) return loss;
        if (!oldest || *loss->DeathDT < *oldest->DeathDT) oldest = loss;
    }
    return oldest;
}

// Without its level, and only as much as the character has of it.
void loseExp(Character& me, NotiDeathPenalty& notice) {
    constexpr uint32_t rateRow = 10000002;
    const auto percent = LowDataMgr::GetConfigInfo(rateRow);
    // The table holds a percentage, and without its row nothing is lost.
    const double rate = percent ? percent->ConfigValuePer / 100 : 0;
    const auto level = LowDataMgr::GetExpInfo_Level(me.level());
    // The second term is what the character has beyond the start of its level, so a death can't
    // take the level. With a NeedExp of 10000 and 5 percent the loss is 500, but only 300 if that
    // is all there is.
    const uint64_t loss =
        std::min(uint64_t(double(level->NeedExp) * rate), me.user().ullExp - level->TotalExp);
    if (loss == 0) return;
    const uint32_t slots = RecoveryTerms::of(eLossType::Exp).slots + me.saved.UnitSlotinfo->RestoreExpSlotCnt;
    const auto slot = slotForLoss(me.saved.listRestoreExpInfo, slots, &RestoreExpInfo::ullLossExp);
    // Without a slot to remember the loss in, nothing is taken.
    if (!slot) return;
    me.user().ullExp -= loss;
    slot->DeathLevel = me.level();
    slot->ullLossExp = loss;
    slot->DeathDT = Server::date();
    notice.AddRestoreExpInfo = slot;
}

// Null if the table has no price for such a piece. The piece itself must be a known one.
Row<PVPLowData::DeathEuqipRestoreCostInfo> costOf(const EquipmentInfo& piece) {
    const auto row = LowDataMgr::GetEquipInfo(piece.Tid);
    return LowDataMgr::GetDeathEquipRestoreCostInfo(row->ItemGrade, row->CategoryKind, piece.Enchant);
}

// Of what it carries, but neither wears nor has locked.
Records<EquipmentInfo> piecesAtStake(const Character& me) {
    Records<EquipmentInfo> pieces;
    const auto& presets = me.saved.PresetInfoGroupData;
    // Being in any saved preset counts as worn. Pieces without a restore price are left out too,
    // and ReqRestoreEquipment relies on that when it uses costOf unchecked.
    for (const auto& piece : me.saved.listEquipmentInfo)
        if (isInInventory(*piece) && piece->LockType == 0 && costOf(*piece) &&
            !(presets && findBy(presets->EquipmentPresetInfos, &PresetInfo::Gsn, *piece->Gsn)))
            pieces.push_back(piece);
    return pieces;
}

void losePiece(Character& me, NotiDeathPenalty& notice) {
    const auto pieces = piecesAtStake(me);
    const uint32_t slots =
        RecoveryTerms::of(eLossType::Item).slots + me.saved.UnitSlotinfo->RestoreEquipSlotCnt;
    const auto slot = slotForLoss(me.saved.listRestoreEquipInfo, slots, &RestoreEquipInfo::EquipmentGsn);
    // Decided before anything is removed, so that an older loss isn't given up for nothing.
    if (pieces.empty() || !slot) return;
    removeBy(me.saved.listEquipmentInfo, &EquipmentInfo::Gsn, uint64_t(slot->EquipmentGsn));  // for good
    NotiEventReward freed;
    // Jewels set in the piece that is now gone for good would otherwise keep pointing at it. They
    // are released, and the client is told.
    for (const auto& jewel : me.saved.listJewelInfo)
        if (slot->EquipmentGsn != 0 && jewel->EquipmentGsn == slot->EquipmentGsn) {
            jewel->EquipmentGsn = 0;
            freed.JewelInfoList.push_back(jewel);
        }
    if (!freed.JewelInfoList.empty()) me.send(freed);
    // The roll includes both ends, hence the size less 1.
    const auto piece = pieces[size_t(me.server.roll(0, int32_t(pieces.size()) - 1))];
    // The piece stays in the saved list and is only moved aside, so that the slot can find it
    // again by its number.
    piece->Position = keptAside;
    slot->EquipmentGsn = uint32_t(piece->Gsn);
    slot->DeathDT = Server::date();
    notice.AddRestoreEquipInfo = {slot};
    notice.listEquipmentInfo = {piece};
}

// What it costs by now; nothing, and the request is refused, if it cannot be had in this way.
std::optional<Price> priceNow(Character& me, eLossType type, const std::string& death, const auto& cost,
                              const auto& request) {
    // The request has to choose the way of paying that fits the age of the loss: the normal price
    // early on, cash afterwards. If the normal time were 1 hour and the whole time 24, a loss 30
    // minutes old would cost the normal price, and one 5 hours old a cash price worked out from
    // the 1140 minutes left. From 24 hours on it would be refused.
    const auto terms = RecoveryTerms::of(type);
    const double age = secondsSince(death), whole = terms.wholeTime.totalSeconds();
    const bool isNormal = age < terms.normalTime.totalSeconds();
    if (age >= whole || request.UseCash == isNormal) return me.refuse(), std::nullopt;
    return isNormal ? Price{cost.NormalCostItem, cost.NormalCostCount}
                    : Price{cost.CashCostItem,
                            cashPriceOf(cost.CashCostCount, cost.CashCostCountUpPerMin, (whole - age) / 60)};
}

// The count starts over at the first use on a new day. With a daily allowance of 2, the third
// attempt on the same day fails and changes nothing.
bool takeFreeRecovery(Character& me, uint32_t daily) {
    const auto& used = me.saved.RestoreExpCountinfo;
    if (!isOfToday(*used->LastUpdateDT)) used->FreeCnt = 0;
    if (used->FreeCnt >= daily) return false;
    used->FreeCnt = used->FreeCnt + 1;
    used->LastUpdateDT = Server::date();
    return true;
}

}  // namespace

ON(created, beginWithoutLosses, Character& me) {
    // Slots that are already there are kept.
    if (!me.saved.UnitSlotinfo) me.saved.UnitSlotinfo = makeRec<UnitSlotInfo>();
    me.saved.RestoreExpCountinfo = makeRec<RestoreExpCountInfo>();
    me.saved.RestoreExpCountinfo->LastUpdateDT = UILogic::unsetDate;
}

ON(dying, payForDeath, Character& me, NotiDeathPenalty& notice) {
    constexpr int32_t deathsPerPiece = 3;
    loseExp(me, notice);
    // Experience is at stake in each death, a piece in one out of three on average.
    if (me.server.roll(1, deathsPerPiece) == 1) losePiece(me, notice);
}

ON_REQUEST(ReqRestoreExp) {
    const auto loss = findBy(me.saved.listRestoreExpInfo, &RestoreExpInfo::SlotId, *request.SlotId);
    const auto cost = LowDataMgr::GetDeathExpRestoreCostInfo(me.level());
    if (!loss || loss->ullLossExp == 0 || !cost) return me.refuse();
    auto price = priceNow(me, eLossType::Exp, loss->DeathDT, *cost, request);
    if (!price) return;
    // Choosing neither gold nor cash asks for a free recovery. As UseCash is then false, priceNow
    // has let it through only within the normal time. An empty price then takes the same path as a
    // real one.
    if (!request.UseGold && !request.UseCash) {
        if (!takeFreeRecovery(me, cost->FreeRestoreCount)) return me.refuse();
        price = Price();
    }
    if (!me.spend(price->item, price->count)) return me.refuse(NetError::NotItemCnt);

    // Keeps the amount and sets the slot to 0, which makes it free again for slotForLoss.
    const uint64_t regained = std::exchange(loss->ullLossExp, 0u);
    ResRestoreExp reply;
    reply.RemoveRestoreExpInfo = loss;
    reply.UseItemId = price->item;
    reply.UseItemCnt = uint32_t(price->count);
    // The total is added up here because gainExp only runs after the reply. Once it had run, the
    // same sum would count the regained part twice.
    reply.ullExp = me.user().ullExp + regained;
    reply.Level = LowDataMgr::GetLevel(reply.ullExp);
    reply.RestoreExpCountinfo = me.saved.RestoreExpCountinfo;
    me.send(reply);
    me.gainExp(regained);
    countForQuests(me, eQuestCompleteType_ExpRestore);
}

ON_REQUEST(ReqRestoreEquipment) {
    const auto loss = findBy(me.saved.listRestoreEquipInfo, &RestoreEquipInfo::SlotId, *request.SlotId);
    // A slot that holds no loss has the number 0, finds no piece and is refused below.
    const auto piece =
        loss ? findBy(me.saved.listEquipmentInfo, &EquipmentInfo::Gsn, uint64_t(loss->EquipmentGsn))
             : nullptr;
    if (!piece) return me.refuse();
    const auto price = priceNow(me, eLossType::Item, loss->DeathDT, *costOf(*piece), request);
    if (!price) return;
    if (!me.spend(price->item, price->count)) return me.refuse(NetError::NotItemCnt);

    // Puts the piece back in the bag, and the 0 below frees the slot for the next loss. Both wait
    // until the price has been paid.
    piece->Position = 0;
    loss->EquipmentGsn = 0;
    ResRestoreEquipment reply;
    reply.RemoveRestoreEquipInfo = loss;
    reply.UseItemId = price->item;
    reply.ullUseItemCnt = price->count;
    reply.Equipmentinfo = piece;
    me.send(reply);
}

}  // namespace halvard::practice
