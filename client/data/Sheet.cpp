/*
 * Prepares the rows of a sheet and puts them in place of the old ones. Loading sorts the content
 * if the layout asks for it, indexes the ids, notes the repeated ones and may drop their extra
 * rows; only then does the sheet switch over and have its indexes rebuilt.
 */
#include "client/data/Sheet.h"

#include <numeric>

#include "client/data/SheetContent.h"

namespace halvard {

template class KeyOrder<uint32_t>;
template class KeyOrder<std::array<uint32_t, 2>>;
template class KeyOrder<std::array<uint32_t, 3>>;
template class KeyOrder<std::string_view>;

// The rows start zeroed by make_unique; the text buffer must not have an initial size of 0.
SheetContent::SheetContent(const SheetLayout& layout, uint32_t size, size_t textSize)
    : layout_(layout),
      size_(size),
      rows_(std::make_unique<std::byte[]>(size_t(size) * layout.rowSize)),
      texts_(std::max<size_t>(textSize, 1)) {}

std::string_view SheetContent::keep(std::string_view text) {
    if (text.empty()) return {};
    void* kept = texts_.allocate(text.size(), 1);
    return {static_cast<char*>(std::memcpy(kept, text.data(), text.size())), text.size()};
}

void SheetContent::sortById() {
    std::vector<uint32_t> order(size_);
    std::iota(order.begin(), order.end(), 0);
    auto byId = [this](uint32_t at) { return id(at); };
    if (std::ranges::is_sorted(order, {}, byId)) return;
    // Stable, so that of rows with one id the first in the file stays first, which is the one
    // dropRepeatedIds keeps.
    std::ranges::stable_sort(order, {}, byId);
    auto sorted = std::make_unique<std::byte[]>(size_t(size_) * layout_.rowSize);
    for (uint32_t at = 0; at < size_; ++at)
        std::memcpy(sorted.get() + size_t(at) * layout_.rowSize, row(order[at]), layout_.rowSize);
    rows_ = std::move(sorted);
}

void SheetContent::indexIds() {
    std::vector<KeyOrder<uint32_t>::Entry> ids(size_);
    for (uint32_t at = 0; at < size_; ++at) ids[at] = {id(at), at};
    ids_.build(std::move(ids));
}

void SheetContent::dropRepeatedIds() {
    uint32_t kept = 0;
    // Needs equal ids side by side. Ids 5, 5, 7 leave 5, 7: the last row moves to position 1. The
    // ids are then indexed anew, since positions have shifted.
    for (uint32_t at = 0; at < size_; ++at)
        if (kept == 0 || id(at) != id(kept - 1)) std::memmove(row(kept++), row(at), layout_.rowSize);
    size_ = kept;
    indexIds();
}

static std::vector<uint32_t> repeatedIn(const std::vector<uint32_t>& ascending) {
    std::vector<uint32_t> repeated;
    for (size_t i = 1; i < ascending.size(); ++i)
        if (ascending[i] == ascending[i - 1] && (repeated.empty() || repeated.back() != ascending[i]))
            repeated.push_back(ascending[i]);
    return repeated;
}

std::vector<uint32_t> SheetBase::load(std::shared_ptr<SheetContent> content) {
    if (layout_.sorted) content->sortById();
    content->indexIds();
    auto repeated = repeatedIn(content->ids_.keys());
    if (layout_.unique && !repeated.empty()) content->dropRepeatedIds();

    content_ = std::move(content);
    first_ = content_->rows_.get();
    size_ = content_->size();
    ids_ = &content_->ids_;
    // Comes last, because the indexes read the rows through the sheet's new pointer and size.
    for (SheetIndex* index = indexes_; index; index = index->next_) index->build();
    return repeated;
}

// An empty content instead of none, so that the indexes are rebuilt too and let go of old
// positions.
void SheetBase::clear() {
    load(std::make_shared<SheetContent>(layout_, 0, 0));
}

}  // namespace halvard
