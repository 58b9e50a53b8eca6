#pragma once

// The guilds that are there before the player founds one.

namespace halvard::practice {

class Server;

void foundRivals(Server& server);

// Those that companions belong to, and what awaits a new character
inline constexpr const char *kOpenGuild = "Wayfarers", *kChoosyGuild = "Lanterns",
                            *kHostileGuild = "Nightfang", *kInvitingGuild = "Goldleaf";

}  // namespace halvard::practice
