#include "server/features.h"

#include "platform/time/time_utils.h"
#include "server/disturbance.h"
#include "server/game_server.h"

namespace gridlane {

namespace {

/// What a feature has registered. Filled by static objects, before main() runs.
template <class Feature, class T = const Feature*>
std::vector<T>& All() {
    static std::vector<T> all;
    return all;
}

template <class T>
const T* FindByPath(std::string_view path) {
    auto at = std::ranges::find_if(All<T>(), [&](const T* one) { return MatchesPath(one->Path(), path); });
    return at == All<T>().end() ? nullptr : *at;
}

}  // namespace

std::string_view Call::PathEnd() const {
    return std::string_view(request.path).substr(request.path.rfind('/') + 1);
}

Endpoint::Endpoint(std::string_view path, For whom, Handler handler)
    : m_path(path), m_for(whom), m_answer(std::move(handler)) {
    All<Endpoint>().push_back(this);
}
const Endpoint* Endpoint::Find(std::string_view path) {
    return FindByPath<Endpoint>(path);
}

void Endpoint::AddSideData(Call& call, Record& answer) {
    if (auto* root = dynamic_cast<RootNetworkResponseDto*>(&answer)) {
        root->requestId = GUID::Generate().ToString();
        root->serverTime = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    }
    if (auto* root = dynamic_cast<RootGridlaneNetworkResponseDto*>(&answer); root && call.player) {
        root->user = std::make_shared<UserDto>(call.player->Get<UserDto>());
    }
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
    for (Handler add : All<BootSyncPart, Handler>()) {
        add(call, answer);
    }
}

NewPlayerPart::NewPlayerPart(Handler handler) {
    All<NewPlayerPart, Handler>().push_back(handler);
}
void NewPlayerPart::GiveAll(Call& call) {
    for (Handler give : All<NewPlayerPart, Handler>()) {
        give(call);
    }
}

}  // namespace gridlane
