#pragma once

// The sign-in at the login service, and what this device remembers of it.

#include <cstdint>
#include <string>

#include "engine/objects/Action.h"

namespace halvard {

struct GamepotLoginErrorManifest;

enum class eDeviceLoginReturnInfo {
    LoginSuccess,
    LoginFailed,  // refused
    Barred,       // refused for a block or for maintenance, in a popup that ends the game
    NoAnswer,     // the only reason to try again
};

namespace UILogic {

std::string GetPlatformID();
std::string GetMailID();
int32_t GetLastPlatformType();
// Does nothing for a type with which nobody can sign in.
void SetPlatformInfos(int32_t type, const std::string& mail, const std::string& platformId);
void DeletePlatformAllInfo();

// Fills NetData with the account, its characters and the servers, or tells the player why not. The device
// forgets a sign-in only if that account is refused.
void Login(const std::string& deviceId, const std::string& mail, int32_t platform,
           Action<eDeviceLoginReturnInfo> callback);
void ShowLoginFailErrorCodeMessage(int32_t code);

// When the publisher's account service has failed to sign in or out.
std::string OnGetFailedLogoutStr(const GamepotLoginErrorManifest& failure);
void showAccountFailure(const GamepotLoginErrorManifest& failure);

}  // namespace UILogic
}  // namespace halvard
