#pragma once

// What the server has told of one feature. A store is made on first use and ends with NetData, at each
// logout, server move and reconnect:
//
//     class StageStore : public Store<StageStore> {...};
//     StageStore::instance()->StageChannelId = 3;
//
// Any listener may log out. What instance() gives keeps the store alive, so hold it in a variable while you
// walk a list and fire events, but not from one frame to the next.

#include <memory>

#include "engine/core/Rec.h"

namespace halvard {

namespace detail {
using MakeStore = std::shared_ptr<void> (*)();
std::shared_ptr<void> findStore(MakeStore make);
}  // namespace detail

template <class T>
class Store {
public:
    static Rec<T> instance() { return std::static_pointer_cast<T>(detail::findStore(&make)); }

private:
    static std::shared_ptr<void> make() { return std::make_shared<T>(); }
};

}  // namespace halvard
