/*
 * Checks that the dedicated-server calls do nothing in the client: Init succeeds, but isServer
 * stays false, SendReady does not call back and users are refused.
 */
#include <gtest/gtest.h>

#include "client/spare/session/OrvexDedicatedServer.h"

namespace halvard {
namespace {

TEST(DedicatedServer, TheClientNeverBecomesOne) {
    EXPECT_TRUE(OrvexDedicatedServer::Init());
    OrvexDedicatedServer::Start("1.0");
    OrvexDedicatedServer::SendReady([](int32_t, const std::string&) { ADD_FAILURE(); });
    EXPECT_FALSE(OrvexDedicatedServer::isServer);
    EXPECT_FALSE(OrvexDedicatedServer::AuthUser("", ""));
}

}  // namespace
}  // namespace halvard
