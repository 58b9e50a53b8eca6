/*
 * Packs settings into short texts that the server keeps, and unpacks them again. Each save builds
 * the whole text and passes it to saveText, which compares it with the copy in ClientDataStore
 * before sending; the getters read only that copy. Options and shop wares are pairs of numbers,
 * the storage is a plain list of indices, and automatic selling is one number used as a set of
 * bits.
 */
#include "client/game/rules/settings/ServerSaveConfigLogic.h"

#include "client/base/Strings.h"
#include "client/game/requests/SettingRequests.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/ClientDataStore.h"
#include "engine/text/Decimal.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

// "1.3 2.59 "
std::vector<std::pair<uint32_t, int32_t>> savedPairs(std::string_view text) {
    std::vector<std::pair<uint32_t, int32_t>> pairs;
    for (std::string_view piece : StringTokenizer(text, " ")) {
        // Each piece is split at its first dot, so "2.59" gives 2 and 59. A piece without a dot,
        // or with a half that is no number, is dropped and the rest is still read.
        const size_t dot = piece.find('.');
        if (dot == piece.npos) continue;
        const auto key = readDecimal<uint32_t>(piece.substr(0, dot));
        const auto value = readDecimal<int32_t>(piece.substr(dot + 1));
        if (key && value) pairs.emplace_back(*key, *value);
    }
    return pairs;
}

void saveText(std::string& saved, const std::string& text, bool (*send)(const std::string&)) {
    // The copy changes only when send returns true; after a failure the old text remains, so the
    // next save tries again.
    if (text != saved && send(text)) saved = text;
}

int32_t autoSellBits() {
    // A text that cannot be read as a number counts as no bits set.
    return readDecimal<int32_t>(ClientDataStore::instance()->strClientDataSellShop).value_or(0);
}

}  // namespace

void ServerSaveConfigLogic::SettingPanelSaveServerData() {
    auto& saved = ClientDataStore::instance()->strClientDataOption;
    // Without an option text in the store there is nothing to compare with, so nothing is sent.
    if (!saved) return;
    // Place 0 belongs to no setting; it marks the text as a new one for
    // SettingPanelGetServerSaveData.
    std::string text = "0.1 ";
    for (int32_t place = 1; place <= lastSettingPlace; ++place)
        text += formatText("{0}.{1} ", place, get(settingAt(place)));
    saveText(*saved, text, MClient::SaveClientDataOption);
}

void ServerSaveConfigLogic::SettingPanelGetServerSaveData() {
    const auto pairs = savedPairs(ClientDataStore::instance()->strClientDataOption.value_or(""));
    // Texts without place 0 are from before the first bit of the priorities had a meaning.
    const bool isOld = std::ranges::none_of(pairs, [](const auto& pair) { return pair.first == 0; });
    for (const auto& [place, value] : pairs) {
        // settingAt raises an error for a place that no row has, so places past the last are
        // skipped before it is called.
        if (place == 0 || place > lastSettingPlace) continue;
        // In an old text the priorities get their first bit set, so 58 becomes 59; all other
        // values are taken as they are.
        const Setting setting = settingAt(int32_t(place));
        set(setting, isOld && setting == Setting::AutoTargetPriority ? value | 1 : value);
    }
}

void ServerSaveConfigLogic::SaveNpcShopItemAutoSetting(const std::map<uint32_t, int32_t>& SaveDataList) {
    std::string text;
    // Wares 7 and 9 with counts 2 and 1 give "7.2 9.1". The map is sorted, so equal choices give
    // equal text and are not sent again.
    for (const auto& [ware, count] : SaveDataList)
        text += formatText(text.empty() ? "{0}.{1}" : " {0}.{1}", ware, count);
    saveText(ClientDataStore::instance()->strClientDataNPCShop, text, MClient::SaveClientDataNPCShop);
}

std::map<uint32_t, int32_t> ServerSaveConfigLogic::GetNpcShopItemAutoSetting() {
    const auto pairs = savedPairs(ClientDataStore::instance()->strClientDataNPCShop);
    return {pairs.begin(), pairs.end()};
}

int32_t ServerSaveConfigLogic::GetNpcPurchaseShopAutoGradeBitData(eNpcPurchaseShopSaveType type,
                                                                  uint32_t Grade) {
    constexpr uint32_t grades = 7;
    // Seven bits separate the types: Rune with Grade 2 is bit 1 * 7 + 2 = 9, or 512. Equip with
    // Grade 7 would share its bit with Rune at Grade 0, so a type's grades must not span more than
    // seven values. A type past ETC gives 0, which matches no saved bit.
    return type > eNpcPurchaseShopSaveType::ETC ? 0 : int32_t(1u << (uint32_t(type) * grades + Grade) % 32);
}

void ServerSaveConfigLogic::SaveNpcPurchaseShopAutoGrade(int32_t SaveData) {
    saveText(ClientDataStore::instance()->strClientDataSellShop, std::to_string(SaveData),
             MClient::SaveClientDataSellShop);
}

bool ServerSaveConfigLogic::GetNpcPurchaseShopAutoGrade(eNpcPurchaseShopSaveType type, uint32_t Grade) {
    return (autoSellBits() & GetNpcPurchaseShopAutoGradeBitData(type, Grade)) != 0;
}

bool ServerSaveConfigLogic::iseNpcShopAutoSellCheckBoxCount() {
    return autoSellBits() != 0;
}

void ServerSaveConfigLogic::SaveStorageAutoSetting(const std::vector<uint32_t>& idxList) {
    std::string text;
    // The order of the list is kept, so the same indices in another order count as a change and
    // are sent.
    for (uint32_t index : idxList) text += (text.empty() ? "" : " ") + std::to_string(index);
    saveText(ClientDataStore::instance()->strClientDataStorage, text, MClient::SaveClientDataStorage);
}

std::set<uint32_t> ServerSaveConfigLogic::GetStorageAutoSetting() {
    std::set<uint32_t> indices;
    for (const std::string& piece : StringTokenizer(ClientDataStore::instance()->strClientDataStorage, " "))
        if (const auto index = readDecimal<uint32_t>(piece)) indices.insert(*index);
    return indices;
}

}  // namespace halvard
