/*
 * Gives each object its id and the handle that its Refs share, and marks that handle when the
 * object is destructed.
 */
#include "engine/objects/Object.h"

#include <typeinfo>

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace halvard {
namespace {
int32_t lastId = 0;
}

void detail::Handle::free() {
    delete this;
}

Object::Object() : handle_(new detail::Handle{this, ++lastId}) {
    handle_->hold();
}

Object::~Object() {
    // Marked first, because release() deletes the handle if no Ref is left.
    handle_->alive = false;
    handle_->object = nullptr;
    handle_->release();
}

std::string Object::describe() const {
    return typeName(typeid(*this));
}

bool Object::usable(const char* operation) const {
    if (alive()) return true;
    if (isDevelopmentBuild()) logMessage(std::string(operation) + " on destroyed " + describe());
    return false;
}

}  // namespace halvard
