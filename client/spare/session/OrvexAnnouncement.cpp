/*
 * Works off a queue of updates, one at a time. For each, fetchList asks for the list, takeList
 * checks it and stores it, and fetchImage and takeImage take turns until image_list_ is empty.
 * Every path of an update that has begun ends in finish, which starts the next one and reports the
 * result. The getters read announce_list_ and work out local paths from the image addresses,
 * without looking at the disk.
 */
#include "client/spare/session/OrvexAnnouncement.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "client/net/protocol/JsonAccessor.h"
#include "client/net/protocol/OrvDebug.h"
#include "client/net/session/WebAddress.h"
#include "client/spare/session/DownloadList.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"

namespace halvard {

using Json = nlohmann::json;
using enum AnnounceResult;

// It ends in a slash because fileOf appends the bare file name.
constexpr const char* kLocalPath = "/announce/";
constexpr const char* kAnnouncementsUrl = "/announcements/";
constexpr const char* kImagesUrl = "/images";
constexpr uint64_t kLargestImage = 64 << 20;

void OrvexAnnouncement::Init(std::string url) {
    host_url_ = std::move(url);
    local_path_ = dataFolder() + kLocalPath;
    std::error_code ignored;  // the first image tells it
    std::filesystem::create_directories(local_path_, ignored);
}

void OrvexAnnouncement::UpdateList(int32_t max_count, int32_t page, const std::string& category) {
    if (host_url_.empty()) {
        OrvDebug::LogWarning("Announcement.UpdateList - You must call Init() function first.");
        return ResultCallback(kNeedInitialize);
    }
    // A count of 10, page 2 and the category "event" give "?count=10&page=2&kind=event".
    std::string query = "?count=" + std::to_string(max_count);
    if (page > 0) query += "&page=" + std::to_string(page);
    if (!category.empty()) query += "&kind=" + escapeForAddress(category);
    // The update keeps its own copy of the address, so a later Init changes the host only for
    // updates asked for after it.
    updates_.push_back({host_url_, std::move(query)});
    // With another update under way, this one just waits; finish will start it.
    if (updates_.size() == 1) fetchList();
}

void OrvexAnnouncement::send(WebQuery query, void (OrvexAnnouncement::*take)(const WebAnswer&)) {
    // The answer may come after this object has gone. alive_ goes with it, so the weak pointer is
    // tested before the member is called.
    sendWebRequest(std::move(query), [this, take, alive = std::weak_ptr(alive_)](const WebAnswer& answer) {
        if (!alive.expired()) (this->*take)(answer);
    });
}

void OrvexAnnouncement::finish(AnnounceResult result) {
    image_list_.clear();  // the next list tells which of them are still wanted
    updates_.pop_front();
    // The next update starts before the handlers run. A handler may call UpdateList, which starts
    // a fetch itself when the queue is empty; if this line came after the callback, it would fetch
    // that same update a second time.
    if (!updates_.empty()) fetchList();
    ResultCallback(result);
}

// The list

void OrvexAnnouncement::fetchList() {
    const Update& update = updates_.front();
    WebQuery query = patientQuery(update.host_url + kAnnouncementsUrl + update.query);
    query.sizeLimit = WebQuery::longestJson;
    send(std::move(query), &OrvexAnnouncement::takeList);
}

void OrvexAnnouncement::takeList(const WebAnswer& answer) {
    auto fail = [this](std::string_view reason) {
        OrvDebug::LogError("[CustomMsg] Failure in Announcement.downloadDataCompleteCb:\n{0}", reason);
        finish(kExceptionError);
    };
    if (!answer.ok()) return fail(answer.error);
    std::optional<Json> reply = JsonAccessor::Deserialize(answer.body);
    if (!reply || !reply->is_object()) {
        OrvDebug::LogWarning("Announcement - Deserialize json failed. json: {0}", answer.body);
        return finish(kInvalidJson);
    }
    // A reply without the key ends in kExceptionError, while a null or empty list ends in
    // kListIsNullOrEmpty.
    const auto list = reply->find("list");
    if (list == reply->end()) return fail("there is no list");
    if (!list->is_array() || list->empty()) {
        OrvDebug::LogWarning(list->is_array() ? "Announcement - There is no announcement list."
                                              : "Announcement - Announcement list is null.");
        return finish(kListIsNullOrEmpty);
    }

    // The entries are gathered on the side, so one bad announcement drops the whole reply and
    // leaves announce_list_ as it was.
    std::vector<Announcement> announcements;
    for (Json& json : *list) {
        std::optional<Announcement> announcement = read(std::move(json));
        if (!announcement) return fail("an announcement is not as it should be");
        announcements.push_back(std::move(*announcement));
    }
    // From here on the getters answer from the new list, though its images may still be on their
    // way. If one of them fails, the new list stays.
    announce_list_ = std::move(announcements);
    OrvDebug::Log("Announcement - List has been updated. total: {0}", announce_list_.size());

    for (const Announcement& announcement : announce_list_) {
        if (announcement.image) queueIfMissing(*announcement.image);
        for (const Image& image : announcement.extra_images) queueIfMissing(image);
    }
    // If all images are already there, the update succeeds without a further request.
    image_list_.empty() ? finish(kSucceeded) : fetchImage("Download announcement image: {0}");
}

std::optional<OrvexAnnouncement::Announcement> OrvexAnnouncement::read(Json json) {
    // Faults are gathered here while reading goes on, and the last line decides. The reads in
    // between must therefore bear values of the wrong type: contains() and find() simply find
    // nothing in a value that is no object.
    bool sound = true;
    auto imageOf = [&](const Json& object, const char* urlKey, const char* md5Key) -> std::optional<Image> {
        sound &= object.is_object();
        // An object that lacks either key has no image, which is no fault. An empty string is none
        // either; queueIfMissing passes over such an image.
        if (!object.contains(urlKey) || !object.contains(md5Key)) return std::nullopt;
        const auto url = JsonAccessor::GetStringField(object, urlKey);
        const auto md5 = JsonAccessor::GetStringField(object, md5Key);
        sound &= url && (url->empty() || namesInnerFile(url->substr(url->starts_with('/') ? 1 : 0)));
        // fetchImage parses the digest again without testing the outcome, so text that is no
        // digest has to be turned down here.
        sound &= md5 && (md5->empty() || Hash128::parse(*md5));
        return Image{url.value_or(""), md5.value_or("")};
    };

    Announcement announcement;
    announcement.image = imageOf(json, "image_url", "image_md5");
    if (const auto extras = json.find("extra_images"); extras != json.end()) {
        sound &= extras->is_array();
        for (const Json& extra : *extras)
            if (std::optional<Image> image = imageOf(extra, "url", "md5"))
                announcement.extra_images.push_back(std::move(*image));
    }
    // This comes last, because the move leaves nothing in the parameter to read the images from.
    announcement.json = makeRec<Json>(std::move(json));
    return sound ? std::optional(std::move(announcement)) : std::nullopt;
}

// The images

std::string OrvexAnnouncement::fileOf(const Image& image) const {
    // "/event/banner.png" is kept as "banner.png". Without a slash, rfind gives npos, and adding 1
    // wraps to 0, so the whole name is taken.
    return local_path_ + image.url.substr(image.url.rfind('/') + 1);
}

void OrvexAnnouncement::queueIfMissing(const Image& image) {
    // Several announcements may share an image, which needs to be fetched only once.
    if (image.url.empty() || image.md5.empty() || std::ranges::count(image_list_, image) > 0) return;
    const std::optional<std::string> bytes = readFile(fileOf(image));
    // A file of the right name with other bytes counts as missing, so an image changed by the
    // service is fetched again.
    if (!bytes || Hash128::of(*bytes, Digest::Md5).text() != image.md5) image_list_.push_back(image);
}

void OrvexAnnouncement::fetchImage(std::string_view log_text) {
    const Image& image = image_list_.front();
    WebQuery query = patientQuery(updates_.front().host_url + kImagesUrl);
    // It is part of an address already, but services leave spaces in the names of uploaded files.
    for (const char c : image.url) query.address += c == ' ' ? "%20" : std::string(1, c);
    // The local name keeps its spaces: "banner 1.png" is asked for as "banner%201.png" but looked
    // up by fileOf as it stands.
    query.file = fileOf(image);
    query.hash = Hash128::parse(image.md5);
    query.digest = Digest::Md5;
    query.fileLimit = kLargestImage;
    OrvDebug::LogDebug(log_text, query.address);
    send(std::move(query), &OrvexAnnouncement::takeImage);
}

void OrvexAnnouncement::takeImage(const WebAnswer& answer) {
    if (!answer.ok()) {
        OrvDebug::LogError("[CustomMsg] Announcement - Failure in downloadFileCompleteCb:\n{0}",
                           answer.error);
        // The first failure ends the update and drops the images still queued. Those already
        // stored stay, and the next update passes over them if their digests match.
        return finish(kExceptionError);
    }
    image_list_.pop_front();
    if (!image_list_.empty()) return fetchImage("Announcement - Downloading image: {0}");
    OrvDebug::Log("Announcement - All images have been downloaded.\npath:{0}", local_path_);
    finish(kSucceeded);
}

// Queries

const OrvexAnnouncement::Announcement& OrvexAnnouncement::at(int32_t index) const {
    // An index out of range gives this empty announcement, so the getters need no range check of
    // their own. It is static because a reference to it is returned.
    static const Announcement none;
    return index >= 0 && index < ListCount() ? announce_list_[size_t(index)] : none;
}

Rec<const Json> OrvexAnnouncement::GetAnnouncement(int32_t index) const {
    return at(index).json;
}

std::optional<std::string> OrvexAnnouncement::GetImagePath(int32_t index) const {
    const std::optional<Image>& image = at(index).image;
    return image ? std::optional(fileOf(*image)) : std::nullopt;
}

std::vector<std::string> OrvexAnnouncement::GetExtraImagePaths(int32_t index) const {
    std::vector<std::string> paths;
    for (const Image& image : at(index).extra_images) paths.push_back(fileOf(image));
    return paths;
}

std::vector<std::optional<std::string>> OrvexAnnouncement::GetAllImagePaths(int32_t index) const {
    // The first place is taken even without a main image, so the extra images start at index 1 in
    // any case.
    std::vector<std::optional<std::string>> paths = {GetImagePath(index)};
    for (std::string& path : GetExtraImagePaths(index)) paths.push_back(std::move(path));
    return paths;
}

}  // namespace halvard
