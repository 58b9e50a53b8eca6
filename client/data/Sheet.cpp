#include "client/data/Sheet.h"

#include <numeric>
#include <string>

#include "client/data/SheetContent.h"
#include "engine/core/Log.h"

namespace halvard {

template class KeyOrder<uint32_t>;
template class KeyOrder<std::array<uint32_t, 2>>;
template class KeyOrder<std::array<uint32_t, 3>>;
template class KeyOrder<std::string_view>;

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
    std::ranges::stable_sort(order, {}, byId);
    auto sorted = std::make_unique<std::byte[]>(size_t(size_) * layout_.rowSize);
    for (uint32_t at = 0; at < size_; ++at)
        std::memcpy(sorted.get() + size_t(at) * layout_.rowSize,
                    rows_.get() + size_t(order[at]) * layout_.rowSize, layout_.rowSize);
    rows_ = std::move(sorted);
}

void SheetBase::load(std::shared_ptr<SheetContent> content) {
    if (layout_.sorted) content->sortById();
    std::vector<KeyOrder<uint32_t>::Entry> ids(content->size());
    for (uint32_t at = 0; at < content->size(); ++at) ids[at] = {content->id(at), at};
    content->ids_.build(std::move(ids));
    auto& keys = content->ids_.keys();
    if (auto repeated = std::ranges::adjacent_find(keys); repeated != keys.end())
        logWarning(std::string(layout_.name) + ": the id " + std::to_string(*repeated) +
                   " stands in more than one row");

    content_ = std::move(content);
    first_ = content_->rows_.get();
    size_ = content_->size();
    ids_ = &content_->ids_;
    for (SheetIndex* index = indexes_; index; index = index->next_) index->build();
}

void SheetBase::clear() {
    load(std::make_shared<SheetContent>(layout_, 0, 0));
}

}  // namespace halvard
