/*
 * Sends the requests for making items and for breaking equipment and runes down. The two
 * decompositions leave building the request to askAbout, while the making calls fill theirs here
 * and use ask.
 */
#include "client/game/requests/MakingRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/requests/Serials.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/making.h"
#include "client/net/protocol/runes.h"

namespace halvard {

void MClient::EquipDecomposition(std::span<const uint64_t> Gsns, OnReply<ResEquipDecomposition> callback) {
    // The pointer to member picks the list that receives the serials, and with it the request
    // type. RuneDecomposition differs only in that pointer and its reply.
    askAbout(&ReqEquipDecomposition::listGsns, Gsns, callback);
}

void MClient::MakingItem(uint32_t Tid, uint32_t CreateCnt, const MakingMaterials& materials,
                         OnReply<ResMakingItem> callback) {
    // The five lists are passed on separately, so a material must be in the list of its own kind.
    ask(ReqMakingItem{.Tid = Tid,
                      .CreateCnt = CreateCnt,
                      .listEquipSelectGsn = materials.EquipList,
                      .listRuneSelectGsn = materials.RuneList,
                      .listItemSelectTid = materials.ItemList,
                      .listJewelSelectGsn = materials.JewelList,
                      .listMakeItemMaterialTid = materials.MaterialTidList},
        callback);
}

void MClient::GetMakingItemLimitData(OnReply<ResGetMakingItemLimitData> callback) {
    ask(ReqGetMakingItemLimitData{.ChannelId = 0}, callback);
}

void MClient::RuneDecomposition(std::span<const uint64_t> Gsns, OnReply<ResRuneDecomposition> callback) {
    askAbout(&ReqRuneDecomposition::listGsns, Gsns, callback);
}

}  // namespace halvard
