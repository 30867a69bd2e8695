// The parts of the template "LabScene", which every scene of the lab has: its name, its purpose, and the end of the
// log.
#include <fmt/ranges.h>

#include <deque>
#include <mutex>

#include "engine/core/log.h"
#include "engine/scene/scene.h"
#include "engine/ui/label.h"
#include "foundation/text/replace.h"
#include "network/corvex_backend.h"
#include "network/server_addresses.h"
#include "platform/corvex_core.h"
#include "platform/remote_config/remote_config.h"
#include "tools/lab/lab_scenes.h"

namespace gridlane {

namespace {

/// Sets up what normally the game's root does.
class LabServices : public Component {
    DESCRIBE(LabServices, Component)
protected:
    void OnCreated() override {
        CorvexCore::Create();
        RemoteConfig::SetHost(ServerAddresses::Of(CorvexBackend::CurrentHostType()));
    }
};
DESCRIBED(LabServices)

class LabHeader : public Component {
    DESCRIBE(LabHeader, Component, m_title, m_about)
protected:
    void OnCreated() override {
        if (const LabScene* scene = LabScene::Find(std::filesystem::path(Owner().GetScene().Name()).stem().string())) {
            m_title->SetText(std::string(scene->name));
            m_about->SetText(std::string(scene->about));
        }
    }

private:
    Ref<Label> m_title;
    Ref<Label> m_about;
};
DESCRIBED(LabHeader)

/// Shows the end of the log in the label of its object. Many scenes report only to the log what happens.
class LabLog : public Component {
    DESCRIBE(LabLog, Component, m_lineCount, m_lineLength)
protected:
    void OnCreated() override {
        m_listener = Log::Listen([this](const LogEntry& entry) { Add(entry); });
    }
    void OnDestroyed() override { Log::StopListening(m_listener); }
    void OnFrame() override {
        std::unique_lock lock(m_mutex);
        std::string text = fmt::to_string(fmt::join(m_lines, "\n"));
        lock.unlock();  // because the label may write to the log itself
        Owner().Find<Label>()->SetText(std::move(text));
    }

private:
    /// Can be called on any thread.
    void Add(const LogEntry& entry) {
        std::string line = ReplaceAll(entry.message.substr(0, m_lineLength), "\n", " ");
        std::lock_guard lock(m_mutex);
        m_lines.push_back(entry.level >= LogLevel::Error ? "<color=#ff4d5e>" + line + "</color>" : line);
        if (std::ssize(m_lines) > m_lineCount) {
            m_lines.pop_front();
        }
    }

    int m_lineCount = 6;
    int m_lineLength = 150;
    int m_listener = 0;
    std::mutex m_mutex;
    std::deque<std::string> m_lines;
};
DESCRIBED(LabLog)

}  // namespace

}  // namespace gridlane
