#pragma once

// Fetches the announcements of a web service, and mirrors their images in the folder "announce". For the main
// thread; it works while the engine polls its web requests.

#include <cstdint>
#include <deque>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/net/session/Handlers.h"
#include "engine/core/Rec.h"
#include "engine/core/Reflect.h"
#include "engine/services/WebRequest.h"

namespace halvard {

enum class AnnounceResult : int32_t {
    kSucceeded = 0,
    kNeedInitialize = 1,
    kInvalidJson = 2,
    kListIsNullOrEmpty = 3,
    kExceptionError = 4
};
NAMES(AnnounceResult, kSucceeded, kNeedInitialize, kInvalidJson, kListIsNullOrEmpty, kExceptionError)

class OrvexAnnouncement {
public:
    OrvexAnnouncement() = default;
    OrvexAnnouncement(const OrvexAnnouncement&) = delete;

    void Init(std::string url);  // the service's address, without a "/" at the end

    // Each call ends in one ResultCallback, unless this object goes first; a second one waits for the first.
    // Only a sound list with announcements in it replaces the one before. Page 0 and an empty category leave
    // the choice to the service.
    void UpdateList(int32_t max_count, int32_t page = 0, const std::string& category = {});
    Handlers<AnnounceResult> ResultCallback;

    int32_t ListCount() const { return int32_t(announce_list_.size()); }
    Rec<const nlohmann::json> GetAnnouncement(int32_t index) const;  // as it was sent; empty if there is none

    // Local files, which are all there once an update has succeeded.
    std::optional<std::string> GetImagePath(int32_t index) const;
    std::vector<std::string> GetExtraImagePaths(int32_t index) const;
    std::vector<std::optional<std::string>> GetAllImagePaths(int32_t index) const;  // the main image first

private:
    struct Image {
        std::string url;  // below the service's images
        std::string md5;

        bool operator==(const Image&) const = default;
    };
    struct Announcement {
        Rec<const nlohmann::json> json;
        std::optional<Image> image;
        std::vector<Image> extra_images;
    };
    struct Update {
        std::string host_url;
        std::string query;
    };

    static std::optional<Announcement> read(nlohmann::json json);
    const Announcement& at(int32_t index) const;
    std::string fileOf(const Image& image) const;

    void send(WebQuery query, void (OrvexAnnouncement::*take)(const WebAnswer&));
    void fetchList();
    void takeList(const WebAnswer& answer);
    void queueIfMissing(const Image& image);
    void fetchImage(std::string_view log_text);
    void takeImage(const WebAnswer& answer);
    void finish(AnnounceResult result);

    std::string host_url_, local_path_;
    std::vector<Announcement> announce_list_;
    std::deque<Update> updates_;    // the first is under way
    std::deque<Image> image_list_;  // that it still has to download
    const std::shared_ptr<bool> alive_ = std::make_shared<bool>();
};

}  // namespace halvard
