/*
 * Answers the pages of the exchange from the offers that the market feature holds, and reads them
 * without changing any. The client goes from the list of all things to the enchant levels of one
 * thing, and from there to the single offers, 25 at a time. Offers that are not on sale are left
 * out throughout.
 */
#include "practice/server/MarketService.h"

#include <nlohmann/json.hpp>

#include "client/data/Codes.h"
#include "practice/server/Character.h"
#include "practice/server/features/Market.h"

namespace halvard::practice {
namespace {

using nlohmann::json;

// One line for each thing, or for each of its enchant levels.
json summaries(Server& server, std::optional<uint32_t> tid) {
    // The key is the thing and its enchant level, so the map also puts the lines in that order.
    // Without a `tid` the level is taken as 0, which joins all levels of a thing in one line.
    std::map<std::pair<uint32_t, uint32_t>, json> lines;
    for (const Offer& offer : marketOffers(server)) {
        if (!isOnSale(offer) || (tid && offer.tid != *tid)) continue;
        const uint32_t enchant = tid ? offer.enchant : 0;
        // The price of one piece, rounded down: 1000 for 3 pieces gives 333. The count of an offer
        // must not be 0.
        const uint64_t price = offer.price / offer.count;
        json& line = lines[{offer.tid, enchant}];
        if (line.is_null())
            line = {{"item_id", offer.tid},
                    {"count", 0},
                    {"min_price", price},
                    {"price", price},
                    {"enchant_grade", enchant}};
        // Counts offers, not pieces. Offers at 100 and then 90 apiece give a count of 2 and a
        // min_price of 90, while `price` stays at 100, that of the first.
        line["count"] = line["count"].get<uint64_t>() + 1;
        line["min_price"] = std::min(line["min_price"].get<uint64_t>(), price);
    }
    json list = json::array();
    for (const auto& [key, line] : lines) list.push_back(line);
    return list;
}

json pageOfOffers(Server& server, const json& request) {
    constexpr size_t kPage = 25;
    json page = json::array();
    size_t place = 0;
    for (const Offer& offer : marketOffers(server)) {
        if (!isOnSale(offer) || offer.tid != request.at("item_id") || offer.kind != request.at("item_type") ||
            offer.enchant != request.at("enchant_grade"))
            continue;
        // `place` counts the matching offers, also the skipped ones. With an offset of 25 the
        // matches 0 to 24 are passed over and 25 to 49 fill the page.
        if (place++ < request.at("offset") || page.size() == kPage) continue;
        // Here purchase_price is for the whole offer, not for one piece as in summaries.
        page.push_back({{"trade_market_gsn", offer.gsn},
                        {"item_id", offer.tid},
                        {"item_type", offer.kind},
                        {"item_enchant_grade", offer.enchant},
                        {"item_cnt", offer.count},
                        {"purchase_item_id", kMoney},
                        {"purchase_price", offer.price},
                        {"trade_reg_dt", offer.registered}});
    }
    return page;
}

uint32_t weaponFor(eClassType characterClass) {
    constexpr uint32_t kClaymore = 902100003, kLongSword = 902100007, kBow = 902100008, kStaff = 902100009;
    if (characterClass == eClassType::Warrior) return kClaymore;
    if (characterClass == eClassType::Paladin) return kLongSword;
    // Classes not named here get the staff.
    return characterClass == eClassType::Archer ? kBow : kStaff;
}

}  // namespace

bool isMarketPath(std::string_view path) {
    // Wider than what answerMarket knows: another path with this beginning is accepted here and
    // then gets nothing.
    return path.starts_with("/exchange/");
}

std::optional<std::string> answerMarket(Server& server, std::string_view path, std::string_view body) try {
    constexpr uint32_t kRing = 902100021, kBoots = 902100012;
    // Parsed before the path is looked at, so even the list of all things needs a body of valid
    // JSON.
    const json request = json::parse(body);
    json result;
    if (path == "/exchange/main/list")
        result = {{"item_id_1", weaponFor(eClassType(request.at("char_class")))},
                  {"item_id_2", 0},
                  {"item_id_3", kRing},
                  {"item_id_4", kBoots}};
    else if (path == "/exchange/category/listall")
        result = summaries(server, std::nullopt);
    else if (path == "/exchange/category/item2")
        result = summaries(server, request.at("item_id").get<uint32_t>());
    else if (path == "/exchange/item/dblist")
        result = pageOfOffers(server, request);
    else
        return std::nullopt;
    return json{{"error_code", 0}, {"result", result}}.dump();
} catch (const json::exception&) {
    return std::nullopt;
}

}  // namespace halvard::practice
