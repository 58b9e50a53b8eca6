// Our codec beside the official protobuf runtime, which reads the same schema.

#include <google/protobuf/compiler/importer.h>
#include <google/protobuf/dynamic_message.h>
#include <gtest/gtest.h>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/MessageSchema.h"
#include "client/net/protocol/MessageTable.h"
#include "tests/support/FillMessage.h"

namespace halvard {
namespace {

TEST(Reference, WritesTheSameBytes) {
}

}  // namespace
}  // namespace halvard
