#include "client/ui/guild/GuildColumns.h"

namespace halvard {

UiBox inColumns(std::span<const ListColumn> columns, const UiBoxes& boxes) {
    UiBoxes cells;
    for (const UiBox& box : boxes) {
        const float width = columns[cells.size()].width;
        cells.push_back(width == 0 ? box.fill() : box.width(width));
    }
    return hint::row(cells).pad(12, 4).gap(12);
}

UiBox columnTitles(std::span<const ListColumn> columns, int lines) {
    using namespace hint;
    UiBoxes titles;
    for (const auto& [width, text, isRight] : columns) {
        const UiBox title =
            text ? caption(text).font(theme::smallFont).tint(theme::gold).lines(lines) : blank();
        titles.push_back(isRight ? title.right() : title);
    }
    return row({inColumns(columns, titles)}).pad(10, 0);
}

}  // namespace halvard
