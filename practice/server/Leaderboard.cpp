/*
 * Takes scores of the small game and answers with rankings, all from one Leaderboard that the
 * server keeps as an extra and, thanks to its FIELDS, saves with the world. A posted score is
 * merged first, then the whole board is ranked, and the answer is read from the ranked list.
 */
#include "practice/server/Leaderboard.h"

#include "client/game/web/MiniGameRankHelper.h"
#include "practice/server/Server.h"

namespace halvard::practice {
namespace {

constexpr std::string_view kScores = "/rank", kPlaces = "/rankall/", kPlaceOf = "/rank/";

struct Leaderboard {
    std::vector<RankItems> places = {{"Mira", 5200}, {"Hobb", 3400}, {"Berta", 2100}, {"Ragna", 1250},
                                     {"Maren", 800}, {"Oswin", 450}, {"Tilda", 150}};
    FIELDS(Leaderboard, places)

    // Only a better one counts.
    void add(const RankItems& score) {
        // Hobb stays at 3400 after a post of 3000 and rises to 3400 + 600 after one of 4000.
        const auto known = std::ranges::find(places, score.id, &RankItems::id);
        if (known == places.end())
            places.push_back(score);
        else
            known->score = std::max(known->score, score.score);
    }
    void rank() {
        // Stable, so of two equal scores the one that stood higher before keeps its place.
        std::ranges::stable_sort(places, std::greater(), &RankItems::score);
        for (size_t i = 0; i < places.size(); ++i) places[i].rank = i + 1;
    }
};

std::string resultOf(const auto& result) {
    return R"({"error_code": 0, "result": )" + toJson(result) + "}";
}

}  // namespace

bool isRankPath(std::string_view path) {
    return path == kScores || path.starts_with(kPlaces) || path.starts_with(kPlaceOf);
}

std::optional<std::string> answerRank(Server& server, std::string_view path, std::string_view body) {
    auto& board = server.extra<Leaderboard>();
    if (path == kScores) {
        const auto score = fromJson<RankItems>(body, "a score");
        if (!score) return std::nullopt;
        board.add(*score);
    }
    board.rank();
    if (path == kScores) return R"({"error_code": 0})";
    if (path.starts_with(kPlaces)) {
        // What is not a number counts as 0 and gives an empty list; a number beyond the board
        // gives all of it.
        const size_t most = std::strtoul(std::string(path.substr(kPlaces.size())).c_str(), nullptr, 10);
        return resultOf(std::vector(board.places.begin(),
                                    board.places.begin() + ptrdiff_t(std::min(most, board.places.size()))));
    }
    // An unknown id is still answered, with error code 1, and not with nothing.
    const auto mine = std::ranges::find(board.places, path.substr(kPlaceOf.size()), &RankItems::id);
    return mine == board.places.end() ? R"({"error_code": 1})" : resultOf(*mine);
}

}  // namespace halvard::practice
