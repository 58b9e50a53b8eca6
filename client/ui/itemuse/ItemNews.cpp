/*
 * Tells players in a stage that somebody has come by a notable thing. wordingOf chooses the text
 * ids by how it was won, itemNewsText fills the chosen text with names from the tables, and
 * ShowItemNews puts the line into a toast and the chat. An empty string means that there is
 * nothing to tell, so a caller must test for it.
 */
#include "client/ui/itemuse/ItemNews.h"

#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/ServerListLowData.h"
#include "client/game/rules/items/GradeNames.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/items.h"
#include "client/services/Toasts.h"
#include "client/ui/login/CharacterScreens.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/teleport/TeleportLogic.h"
#include "engine/text/Format.h"
#include "engine/text/Text.h"

namespace halvard {
namespace {

// Texts for who, how (only of enchanting and drops), what and how many. Where servers meet, the name of the
// player's own comes first.
struct NewsWording {
    uint32_t atHome = 0, betweenServers = 0;  // 0: nothing is told
};

// Gives the ids for both situations; the caller picks one.
NewsWording wordingOf(const NotiGetItemToastMsg& news, bool isBoss) {
    using enum EGetItemToastMessgeType;
    const bool isMany = news.ullItemCount > 1;
    switch (*news.eGetItemToastMessgeType) {
        case eGITMT_Gacha:
            // The count is tested before the kind: three pets get the text for many, one pet gets
            // the one for pets.
            if (isMany) return {19000468, 19000475};
            if (news._eItemType == eItemType::eItemType_Polymorph) return {19000596, 19000598};
            if (news._eItemType == eItemType::eItemType_Pet) return {19000597, 19000599};
            return {19000461, 19000462};
        case eGITMT_Make:
            return isMany ? NewsWording{19000467, 19000474} : NewsWording{19000466, 19000473};
        case eGITMT_Mix:
            return isMany ? NewsWording{19000471, 19000478} : NewsWording{19000470, 19000477};
        case eGITMT_Enchant:
            return {19000469, 19000476};
        case eGITMT_Drop:
            if (!news.bIsGuild) return {19000465, 19000472};
            // A boss drop has no text between servers. Its second id stays 0, so nothing is told
            // there.
            return isBoss ? NewsWording{19000164} : NewsWording{19000162, 19000163};
        default:
            return {};
    }
}

}  // namespace

std::string UILogic::itemNewsText(const NotiGetItemToastMsg& news) {
    using enum EGetItemToastMessgeType;
    constexpr uint32_t somebody = 91260001;
    const auto thing = gradedNameOf(news._eItemType, news.ItemTid, news.Enchant);
    const auto server = LowDataMgr::GetServerInfo(news.ushChannelID);
    const auto monster = LowDataMgr::GetEnemyInfo(news.MonsterTid);
    const auto wording =
        wordingOf(news, monster && eMonsterGrade(monster->MonsterGrade) == eMonsterGrade::GuildRaidBoss);
    const uint32_t text = IsInterServer() ? wording.betweenServers : wording.atHome;
    // The server must be known even at home, where its name isn't used.
    if (!thing || !server || !text) return {};

    // The order has to match the numbered places in the texts. At home, enchanting fills {0}
    // player, {1} level, {2} thing and {3} count; between servers the server's name takes {0} and
    // the others move up by one. Texts for the two situations can't be exchanged.
    std::vector<std::string> words;
    if (IsInterServer()) words.push_back(GetLocale(server->ChannelName));
    // Escaped so that signs in a player's name aren't read as text tags.
    words.push_back(news.NickName->empty() ? GetLocale(somebody) : escapeTags(news.NickName));
    if (news.eGetItemToastMessgeType == eGITMT_Enchant)
        words.push_back(GetGradeName(thing->grade, formatText("+{0}", news.Enchant)));
    if (news.eGetItemToastMessgeType == eGITMT_Drop)
        words.push_back(monster ? GetLocale(monster->Name) : "MONSTER");
    words.push_back(thing->colored());

    std::vector<FormatArg> values(words.begin(), words.end());
    // Added to every text, even one for a single thing; it comes last so that it shifts no other
    // place.
    values.emplace_back(news.ullItemCount);
    return GetLocale(text, std::span<const FormatArg>(values));
}

void UILogic::ShowItemNews(const NotiGetItemToastMsg& news) {
    // The pointer is tested before isActive because there may be no stage at all.
    if (!GameInfoBase::G_GameInfo || !GameInfoBase::G_GameInfo->isActive || isChoosingCharacter()) return;
    const std::string text = itemNewsText(news);
    if (text.empty()) return;
    UIMgr::ShowToastInfoMessagePanel(text, false);
    ChatStore::instance()->AddSystemChattingColorNickName(text);
}

}  // namespace halvard
