/*
 * Reads the limit on named guilds from the configuration, and picks the alerts with state 0 out of
 * the store into a new list, which leaves the store's own list as it is.
 */
#include "client/game/rules/guild/GuildAlerts.h"

#include "client/data/ConfigLookups.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"

namespace halvard {

size_t UIGuildHelper::mostAlerts() {
    constexpr uint32_t limitRow = 10001214;
    return size_t(LowDataMgr::GetConfigValue(limitRow, 30));
}

Records<GuildAlertInfo> UIGuildHelper::alertsInForce() {
    Records<GuildAlertInfo> alerts;
    std::ranges::copy_if(GuildStore::instance()->GuildAlertInfos, std::back_inserter(alerts),
                         [](const auto& alert) { return alert->state_type == 0u; });
    return alerts;
}

}  // namespace halvard
