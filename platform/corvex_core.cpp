/*
 * Filters log lines by channel on their way to the engine's log, and offers calls that concern the
 * whole program. A line passes through Announce, which looks up its channels in the shared
 * LogState, tells the listener in either case and returns whether to write it. The component fills
 * that state when it is created and clears it when it is destroyed; without the component
 * everything is written. The mutex guards the state alone and isn't held while a listener runs.
 */
#include "platform/corvex_core.h"

#include <map>
#include <mutex>

#include "engine/assets/loaded_assets.h"
#include "engine/core/stack.h"
#include "engine/program/desktop.h"
#include "engine/program/main_thread.h"
#include "engine/view/texture.h"
#include "foundation/log/debug_utils.h"
#include "platform/data_folder.h"
#include "platform/device_facts.h"
#include "platform/device_identity.h"
#include "platform/phone.h"
#include "platform/system_dialog.h"

namespace gridlane {

DESCRIBED(CorvexCore)

namespace {

/// Kept outside the component, because other threads log as well.
struct LogState {
    std::mutex mutex;
    bool hasService = false;
    std::map<std::string, bool, std::less<>> m_dictLogChannels;  // whether a channel is on
};

LogState& State() {
    // Never deleted, so a thread that logs while the program ends still finds a live mutex.
    static auto* state = new LogState;
    return *state;
}

/// The short name of a function: "ShopScreen.Open" for gridlane::ShopScreen::Open.
std::string ClassAndMethod(const std::string& function) {
    size_t method = function.rfind("::");
    // A name without "::", or with it only at the start, is returned unchanged. This also keeps
    // method - 1 below from wrapping round.
    if (method == std::string::npos || method == 0) {
        return function;
    }
    // In "gridlane::ShopScreen::Open" method is 20 and space is 8, so the type starts at 10 and is
    // 10 characters long. With no second "::" it starts at 0.
    size_t space = function.rfind("::", method - 1);
    size_t type = space == std::string::npos ? 0 : space + 2;
    return function.substr(type, method - type) + "." + function.substr(method + 2);
}

/// Tells the listener, and returns whether the line goes to the log as well.
bool Announce(const auto& listener, const auto& what, CorvexCore::Channels channels) {
    bool active = CorvexCore::IsAnyLogChannelActive(channels);
    if (listener) {
        listener(what, channels, active);
    }
    return active;
}

}  // namespace

void CorvexCore::OnCreated() {
    {
        // The lock must end with this block: LoadDeviceId below logs, which takes the same mutex,
        // and a std::mutex can't be locked twice by one thread.
        std::lock_guard lock(State().mutex);
        State().hasService = true;
        for (const LogChannel& channel : m_logChannels) {
            // Of two template entries with the same name, the first one counts.
            State().m_dictLogChannels.try_emplace(channel.m_sName, channel.m_bActive);
        }
    }
    DeviceFacts::ReadDeviceFacts();
    DeviceIdentity::LoadDeviceId();
    DeviceFacts::LogSystemSpecs();
    DeviceFacts::LogStorage();
    StartRoutine(DeviceIdentity::FetchAppSetId());
    Desktop::NotOpened().Add(this, [](const std::string& address) { SystemDialog::ShowAddress(address); });
}

void CorvexCore::OnDestroyed() {
    std::lock_guard lock(State().mutex);
    State().hasService = false;
    State().m_dictLogChannels.clear();
}

bool CorvexCore::IsAnyLogChannelActive(Channels channels) {
    std::lock_guard lock(State().mutex);
    if (!State().hasService) {
        return true;
    }
    auto isActive = [](std::string_view name) {
        auto channel = State().m_dictLogChannels.find(name);
        if (channel == State().m_dictLogChannels.end()) {
            // A name that isn't known yet is entered as switched on. This lambda changes the map,
            // so it may run only under the lock taken above.
            channel = State().m_dictLogChannels.emplace(name, true).first;
        }
        return channel->second;
    };
    // any_of stops at the first channel that is on, so names after it aren't looked up or entered.
    return channels.size() == 0 ? isActive(k_sDefaultChannel) : std::ranges::any_of(channels, isActive);
}

void CorvexCore::SetLogChannelStatus(std::string_view name, bool active) {
    std::lock_guard lock(State().mutex);
    // Without the service the change is dropped; kept channels would have no effect then, as
    // everything is logged.
    if (State().hasService) {
        State().m_dictLogChannels.insert_or_assign(std::string(name), active);
    }
}

void CorvexCore::Log(std::string_view text, Channels channels) {
    if (Announce(LogEvent, text, channels)) {
        engine::Log::Info(text);
    }
}

void CorvexCore::LogWarning(std::string_view text, Channels channels) {
    if (Announce(LogWarningEvent, text, channels)) {
        engine::Log::Warning(text);
    }
}

void CorvexCore::LogError(std::string_view text, Channels channels) {
    if (Announce(LogErrorEvent, text, channels)) {
        engine::Log::Error(text);
        // Inside the condition, so a switched-off channel keeps the line from the remote log too.
        DebugUtils::LogErrorFromStatic(text);
    }
}

void CorvexCore::LogException(const std::exception& exception, Channels channels) {
    if (Announce(LogExceptionEvent, exception, channels)) {
        // The exception's text becomes the title above the stack of this logging call.
        engine::Log::Error(GetStackTrace(exception.what(), true));
    }
}

std::string CorvexCore::GetStackTrace(std::string_view title, bool newLines) {
    std::string text(title);
    if (newLines && !title.empty()) {
        text += '\n';
    }
    for (const StackLine& line : CurrentStack()) {
        // The separator follows each function, the last one too: A.B and C.D give "A.B:::C.D:::".
        text += ClassAndMethod(line.function) + (newLines ? "\n" : ":::");
    }
    return text;
}

void CorvexCore::LogStackTrace(std::string_view title, Channels channels) {
    LogWarning(GetStackTrace(title, true), channels);
}

void CorvexCore::MemLog(std::string_view message, bool verbose) {
    // Written straight to the engine's log, past channels and listeners. The detail lines below go
    // through Log and obey the default channel.
    engine::Log::Info(fmt::format("MEMLOG {} mem={}kb", message, DeviceFacts::GetProcessMemUsed() / 1024));
    if (!verbose) {
        return;
    }
    auto bytes = [](const auto& asset) {
        auto* texture = dynamic_cast<const Texture*>(asset.second.get());
        // An estimate of four bytes per pixel: 256 x 128 gives 131072. Starting with int64_t keeps
        // the product from overflowing int. Other assets count as 0.
        return texture ? int64_t{4} * texture->Size().x * texture->Size().y : 0;
    };
    auto assets = LoadedAssets();
    // Largest first, so assets without a known size come last.
    std::ranges::sort(assets, std::greater(), bytes);
    Log(fmt::format("MEMLOG objects={}", assets.size()));
    int64_t sum = 0;
    for (size_t i = 0; i < assets.size(); ++i) {
        const auto& [name, object] = assets[i];
        auto* texture = dynamic_cast<const Texture*>(object.get());
        std::string size = texture ? fmt::format(" dim={}x{}", texture->Size().x, texture->Size().y) : "";
        Log(fmt::format("MEMLOG {} {} name={}{} mem={}", texture ? "tex2d" : "object", i, name, size,
                        bytes(assets[i])));
        sum += bytes(assets[i]);
    }
    Log(fmt::format("MEMLOG mem={}", sum));
}

void CorvexCore::Assert(bool condition, std::string_view message) {
    // A failed condition is only logged, as an error and then a warning with the stack; the caller
    // runs on.
    if (!condition) {
        LogError(fmt::format("ASSERT failed: {}", message));
        LogStackTrace("Stack Trace:");
    }
}

void CorvexCore::ExecuteOnMainThread(std::function<void()> action) {
    MainThread::Post(std::move(action));
}

void CorvexCore::GlobalBroadcastMessage(std::string_view methodName, const Param& parameter) {
    Scene::Broadcast(methodName, parameter, Inactive::Include);
}

bool CorvexCore::IsSimulator() {
    // Goes by the model name in the phone's settings, and upper and lower case matter.
    return Phone::Current().model.find("Simulator") != std::string::npos;
}

std::string CorvexCore::GetGameStorageDirectory() {
    return DataFolder::Path().string() + "/";
}

std::string CorvexCore::GetPictureStorageDirectory() {
    return DataFolder::Path().string();
}

}  // namespace gridlane
