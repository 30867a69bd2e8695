/*
 * Decides which disturbance, if any, meets a request or a web socket message. Rules are read from
 * JSON into a list, which is searched in order and whose counters are used up by what matches.
 * When no rule applies, the answer is a default Disturbance, which changes nothing.
 */
#include "server/disturbance.h"

#include <stdexcept>

namespace gridlane {

namespace {

template <class T>
T Take(Json& json, const char* key, T otherwise) {
    T value = json.value(key, otherwise);
    // Read rejects words that it doesn't know, so the rule's own words must be gone before it gets
    // the rest.
    json.erase(key);
    return value;
}

}  // namespace

Disturbance Disturbance::Read(const Json& json) {
    Disturbance disturbance;
    size_t known = 0;
    Members([&](const char* name, auto member) {
        if (json.contains(name)) {
            json[name].get_to(disturbance.*member);
            ++known;
        }
    });
    if (known != json.size()) {
        throw std::invalid_argument("Unknown word in the disturbance " + json.dump());
    }
    if (disturbance.status != 0 && (disturbance.status < 200 || disturbance.status > 599)) {
        throw std::invalid_argument("A status lies between 200 and 599, not as in " + json.dump());
    }
    return disturbance;
}

void DisturbanceScript::Add(const Json& rules) {
    for (Json rule : rules) {
        std::string path = Take<std::string>(rule, "path", "*");
        int skip = Take(rule, "skip", 0);
        int times = Take(rule, "times", 1);
        m_rules.push_back({std::move(path), skip, times, Disturbance::Read(rule)});
    }
}

Disturbance DisturbanceScript::Next(std::string_view path, std::string_view header) {
    // A header replaces the script for this request, and no rule's counters move.
    return header.empty() ? NextOf(path, Subject::Request) : Disturbance::Read(Json::parse(header));
}

Disturbance DisturbanceScript::NextOf(std::string_view path, Subject subject) {
    for (auto rule = m_rules.begin(); rule != m_rules.end(); ++rule) {
        // The order of the tests matters: skip is counted down only by what the rule is meant for.
        // Whatever is skipped may still meet a later rule.
        if (rule->disturbance.lost != (subject == Subject::Message) || !MatchesPath(rule->path, path) ||
            rule->skip-- > 0) {
            continue;
        }
        rule->skip = 0;
        Disturbance disturbance = rule->disturbance;
        // With times at 2, the second use removes the rule; at 0 it stays for good.
        if (rule->times > 0 && --rule->times == 0) {
            m_rules.erase(rule);
        }
        return disturbance;
    }
    return {};
}

bool MatchesPath(std::string_view pattern, std::string_view path) {
    for (size_t open = pattern.find('{'); open != std::string_view::npos; open = pattern.find('{')) {
        if (!path.starts_with(pattern.substr(0, open))) {
            return false;
        }
        // Both lose everything before the next slash: "a/{id}/b" and "a/17/b" both become "/b".
        path.remove_prefix(std::min(path.find('/', open), path.size()));
        pattern.remove_prefix(std::min(pattern.find('/', open), pattern.size()));
    }
    return pattern.ends_with('*') ? path.starts_with(pattern.substr(0, pattern.size() - 1)) : path == pattern;
}

}  // namespace gridlane
