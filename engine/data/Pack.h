#pragma once

// Makes a content folder out of sources, as the client downloads it.

#include <functional>
#include <map>
#include <string>

namespace halvard {

// Each folder below `source` whose name ends in ".bundle" becomes a bundle, named by its path without that
// ending: "json/item.bundle/Item_Item.json" is an asset of "json/item". Beside the bundles, `output` gets the
// manifest, named like the folder itself, and the size list. The same sources give the same bytes. An earlier
// folder is replaced when all is packed, for players may be served from it. False if something cannot be read
// or written; the log tells what.
//
// `prepare` may change and add assets, by name, before a bundle is packed; if it fails, so does everything.
using AssetBytes = std::map<std::string, std::string>;
bool packFolder(
    const std::string& source, const std::string& output,
    const std::function<bool(AssetBytes&)>& prepare = [](AssetBytes&) { return true; });

}  // namespace halvard
