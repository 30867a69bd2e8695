/*
 * Collects what static objects of other files register and brings it into play while a request is
 * answered: endpoints are found by their path, while the other parts run one after another on the
 * same Call. Call takes the members of a request from its address or its payload. What features
 * announce is merged with what earlier answers had no room for, and the rest is saved with the
 * player.
 */
#include "server/features.h"

#include "network/formatters/member_formats.h"
#include "network/records/boot_sync_records.h"
#include "platform/time/time_utils.h"
#include "server/disturbance.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

struct UntoldNews : Record {
    OptionalList<OptionalText> news;

    RECORD(UntoldNews, Record, news)
};
FORMATTERS(UntoldNews)

/// Everything that features have registered of one kind. Filled by static objects, before main() runs.
template <class Feature, class T = const Feature*>
std::vector<T>& All() {
    // A static of a function is made at its first use, so objects of other files can register in
    // whatever order the files are initialised.
    static std::vector<T> all;
    return all;
}

template <class T>
const T* FindByPath(std::string_view path) {
    auto at = std::ranges::find_if(All<T>(), [&](const T* one) { return MatchesPath(one->Path(), path); });
    return at == All<T>().end() ? nullptr : *at;
}

}  // namespace

Json Call::Member(std::string_view pattern, const std::string& name, bool isNumber) const {
    size_t place = pattern.find("{" + name + "}");
    if (place == std::string_view::npos) {
        return payload.value(name, Json());
    }
    std::string_view before = pattern.substr(0, place);
    std::string_view text = request.path;
    // In the pattern "shop?day={day}" the part before the brace ends with "day=", and the
    // parameter's name is what follows the last ? or &.
    if (before.ends_with('=')) {
        before.remove_suffix(1);
        text = request.Parameter(before.substr(before.find_last_of("?&") + 1));
    } else {
        // For "cards/{id}/sell" there is one slash before the brace, so one step is cut off the
        // path, and the text up to the next slash is the id.
        for (auto steps = std::ranges::count(before, '/'); steps > 0; --steps) {
            text.remove_prefix(text.find('/') + 1);
        }
        text = text.substr(0, text.find('/'));
    }
    return isNumber ? ParseJson(text) : Json(text);
}

void Call::ReadExactly(const Json& value, int& number) {
    // The limit is compared as a double, since the absolute value of a large integer could
    // overflow. 3.0 is refused as not being an integer, and so is -2^31, whose absolute value is
    // one above the limit.
    if (!value.is_number_integer() || std::abs(value.get<double>()) > std::numeric_limits<int>::max()) {
        throw Refusal(400, "A whole number is malformed or too large");
    }
    number = value.get<int>();
}

void Call::ReadExactly(const Json& value, std::vector<int>& numbers) {
    for (const Json& each : value.get_ref<const Json::array_t&>()) {
        ReadExactly(each, numbers.emplace_back());
    }
}

Endpoint::Endpoint(std::string_view path, For whom, Handler handler)
    : m_path(path), m_for(whom), m_answer(std::move(handler)) {
    All<Endpoint>().push_back(this);
}
const Endpoint* Endpoint::Find(std::string_view path) {
    return FindByPath<Endpoint>(path);
}

WebAnswer Endpoint::Write(Call& call, Record& answer) {
    if (auto* root = dynamic_cast<RootNetworkResponseDto*>(&answer)) {
        root->requestId = GUID::Generate().ToString();
        root->serverTime = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    }
    if (call.player) {
        auto* root = dynamic_cast<RootGridlaneNetworkResponseDto*>(&answer);
        // The notices may change the profile, so they run before it is copied into the answer.
        SideData::AddAll(call, root);
        if (root) {
            root->user = std::make_shared<UserDto>(call.player->Get<UserDto>());
        }
    }
    return {.body = WriteRecord(answer)};
}

SocketEndpoint::SocketEndpoint(std::string_view path, Opener open) : m_path(path), m_open(std::move(open)) {
    All<SocketEndpoint>().push_back(this);
}
const SocketEndpoint* SocketEndpoint::Find(std::string_view path) {
    return FindByPath<SocketEndpoint>(path);
}

BootSyncPart::BootSyncPart(Handler handler) {
    All<BootSyncPart, Handler>().push_back(handler);
}
void BootSyncPart::AddAll(Call& call, GameSyncResponseDto& answer) {
    // The order is that of registration, which isn't fixed between files, so no part may count on
    // another having run.
    for (Handler add : All<BootSyncPart, Handler>()) {
        add(call, answer);
    }
}

SideData::SideData(Notice notice, Tell tell) : m_notice(notice), m_tell(tell) {
    All<SideData>().push_back(this);
}
void SideData::AddAll(Call& call, RootGridlaneNetworkResponseDto* answer) {
    News untold;
    std::ranges::transform(*call.player->Get<UntoldNews>().news, std::back_inserter(untold), &OptionalText::operator*);
    News news = untold;
    for (const SideData* feature : All<SideData>()) {
        for (const std::string& one : feature->m_notice(call)) {
            if (std::ranges::count(news, one) == 0) {
                news.push_back(one);
            }
        }
    }
    if (answer && !news.empty()) {
        for (const SideData* feature : All<SideData>()) {
            feature->m_tell(call, news, *answer);
        }
        news.clear();
    }
    // The record is changed only if the list differs, which includes the case that old news has
    // just been told and the list is now empty.
    if (news != untold) {
        call.player->Change<UntoldNews>().news = std::vector<OptionalText>(news.begin(), news.end());
    }
}

FarewellPart::FarewellPart(Handler handler) {
    All<FarewellPart, Handler>().push_back(handler);
}
void FarewellPart::SayAll(Call& call) {
    for (Handler say : All<FarewellPart, Handler>()) {
        say(call);
    }
}

NewPlayerPart::NewPlayerPart(Handler handler) {
    All<NewPlayerPart, Handler>().push_back(handler);
}
void NewPlayerPart::GiveAll(Call& call) {
    for (Handler give : All<NewPlayerPart, Handler>()) {
        give(call);
    }
    call.player->Deeds().clear();  // what new players are given counts for no goal
}

}  // namespace gridlane
