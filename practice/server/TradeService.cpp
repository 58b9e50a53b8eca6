/*
 * Answers a client's web requests about the players' market with JSON made from the offers that
 * are on sale. answerMarket parses the body, picks the answer by path and wraps it in a common
 * envelope; it changes no offer.
 */
#include "practice/server/TradeService.h"

#include <array>
#include <nlohmann/json.hpp>

#include "practice/server/Character.h"
#include "practice/server/features/Trade.h"

namespace halvard::practice {
namespace {

using nlohmann::json;

// One line for each thing, or for each of its enchant levels.
json summaries(Server& server, std::optional<uint32_t> tid) {
    // Keyed by thing and enchant level. Without a tid the level is fixed at 0, so all levels of a
    // thing fall into one line.
    std::map<std::pair<uint32_t, uint32_t>, json> lines;
    for (const Offer& offer : marketOffers(server)) {
        if (!isOnSale(offer) || (tid && offer.tid != *tid)) continue;
        const uint32_t enchant = tid ? offer.enchant : 0;
        // The price of one piece, rounded down: 3 pieces for 1000 give 333.
        const uint64_t price = offer.price / offer.count;
        json& line = lines[{offer.tid, enchant}];
        // A new key makes a null value, which marks the first offer of the line. Its price stays
        // under "price", while "min_price" may still fall.
        if (line.is_null())
            line = {{"item_id", offer.tid},
                    {"count", 0},
                    {"min_price", price},
                    {"price", price},
                    {"enchant_grade", enchant}};
        // Counts offers and not pieces: an offer of 10 pieces adds 1.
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
        // Only matching offers take a place. An offset of 25 skips places 0 to 24, and the page
        // then takes up to 25.
        if (place++ < request.at("offset") || page.size() == kPage) continue;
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

// A weapon, and what all classes wear.
std::array<uint32_t, 4> recommendedFor(uint32_t classType) {
    constexpr uint32_t ring = 902100021, boots = 902100012;
    constexpr struct {
        uint32_t classes, weapon;
    } weapons[] = {{1, 902100007}, {2, 902100003}, {4, 902100008}, {24, 902100009}};
    // The classes are bits: 24 is 8 and 16 together, so either of them gets the last weapon. A
    // class with no match gets 0.
    for (const auto& [classes, weapon] : weapons)
        if (classes & classType) return {weapon, 0, ring, boots};
    return {0, 0, ring, boots};
}

}  // namespace

bool isMarketPath(std::string_view path) {
    return path.starts_with("/exchange/");
}

// A body that does not parse, or lacks a field that is read, throws and ends as nothing. The body
// is parsed before the path is compared, so this holds for any path.
std::optional<std::string> answerMarket(Server& server, std::string_view path, std::string_view body) try {
    const json request = json::parse(body);
    json result;
    if (path == "/exchange/main/list")
        for (int i = 0; uint32_t tid : recommendedFor(request.at("char_class").get<uint32_t>()))
            result["item_id_" + std::to_string(++i)] = tid;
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
