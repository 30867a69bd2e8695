/*
 * Reads back the files of the local analytics services, with one JSON value per line, and picks
 * events and player properties out of them. The other functions all go through LinesOf, which
 * reads and parses the whole file anew at each call, so a result includes what was reported just
 * before.
 */
#include "tools/play/features/analytics.h"

#include "engine/core/file.h"
#include "features/analytics/fanout/local_analytics_services.h"
#include "foundation/text/split.h"

namespace gridlane {

std::vector<Json> LinesOf(const std::string& service) {
    if (Ref<LocalAnalyticsServices> services = Scene::Find<LocalAnalyticsServices>(Inactive::Skip)) {
        // Lines still waiting in memory would be missing from the file otherwise.
        services->WriteNow();
    }
    std::vector<Json> lines;
    // A file that can't be read counts as empty.
    std::string text = File::Read(LocalAnalyticsServices::Folder() / (service + ".jsonl")).value_or("");
    for (const std::string& line : Split(text, '\n')) {
        if (!line.empty()) {
            lines.push_back(ParseJson(line));
        }
    }
    return lines;
}

std::vector<Json> Reported(const std::string& event, const std::string& service) {
    std::vector<Json> events;
    for (Json& line : LinesOf(service)) {
        if (line["call"] == "event" && line["name"] == event) {
            events.push_back(line["parameters"]);
        }
    }
    return events;
}

Json LastReported(const std::string& event, const std::string& service) {
    std::vector<Json> events = Reported(event, service);
    if (events.empty()) {
        throw std::runtime_error(event + " hasn't been reported to " + service);
    }
    return events.back();
}

std::vector<std::string> StoryOf(const std::string& service) {
    std::vector<std::string> story;
    for (Json& line : LinesOf(service)) {
        if (line["call"] == "event") {
            story.push_back(line["name"]);
        } else if (line["call"] == "setUserProperties" && line["properties"].contains("UserId")) {
            // Calls of setUserProperties without a UserId are left out of the story.
            story.emplace_back("UserUpdate");
        }
    }
    return story;
}

Json UserProperties() {
    Json properties = Json::object();
    for (Json& line : LinesOf("product")) {
        if (line["call"] == "setUserProperties") {
            // Later calls overwrite earlier ones key by key: a level of 3, then of 4, gives 4, and
            // keys that the later call lacks stay.
            properties.update(line["properties"]);
        }
    }
    return properties;
}

}  // namespace gridlane
