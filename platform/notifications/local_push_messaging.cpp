/*
 * Stands in for a push service with background tasks that use a folder as the inbox. The
 * constructor starts a task that derives the token from the device identifier and hands it to its
 * listener. Tick then starts the looks into the folder, and since token task and looks share one
 * future, the token comes first and two looks never overlap.
 */
#include "platform/notifications/local_push_messaging.h"

#include "engine/program/clock.h"
#include "engine/program/workers.h"
#include "foundation/text/hex_digest.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/data_folder.h"
#include "platform/device_identity.h"

namespace gridlane {

namespace {

namespace fs = std::filesystem;

/// Reads and deletes the messages in the folder, in the order of their names.
std::vector<PushMessage> TakeMessages(const fs::path& folder) {
    std::error_code ignored;
    fs::create_directories(folder, ignored);
    // The set sorts the paths. If the folder can't be opened, the iterator is at its end at once
    // and the set stays empty.
    std::set<fs::path> files(fs::directory_iterator(folder, ignored), fs::directory_iterator{});
    std::erase_if(files, [](const fs::path& file) { return file.extension() != ".json"; });
    std::vector<PushMessage> messages;
    for (const fs::path& file : files) {
        try {
            std::optional<PushMessage> message = ObjectFileSerialiser<PushMessage>::LoadData(file);
            // A message counts only once its file is gone, or the next look would deliver it
            // again.
            if (message && fs::remove(file)) {  // an empty file is still being written
                messages.push_back(std::move(*message));
            }
        } catch (const std::exception& error) {
            Log::Warning(fmt::format("{} is no push message: {}", file.string(), error.what()));
            // With the new extension the filter above skips the file, so it isn't tried again at
            // each look.
            fs::rename(file, fs::path(file) += ".refused", ignored);
        }
    }
    return messages;
}

}  // namespace

LocalPushMessaging::LocalPushMessaging(std::function<void(std::string)> tokenReceived,
                                       std::function<void(PushMessage)> messageReceived)
    : m_messageReceived(std::move(messageReceived)),
      m_looking(Workers::Run([tokenReceived = std::move(tokenReceived), device = DeviceIdentity::DeviceIdentifier()] {
          tokenReceived(Sha256Hex("push token of " + device));
      })) {}

void LocalPushMessaging::Tick() {
    if (Clock::RealTime() < m_nextLook || !Workers::IsDone(m_looking)) {
        return;
    }
    m_nextLook = Clock::RealTime() + kSecondsBetweenLooks;
    // The task gets its own copies of listener and folder, so it needn't touch this object from
    // the other thread.
    m_looking = Workers::Run([received = m_messageReceived, folder = DataFolder::Path() / "push"] {
        std::ranges::for_each(TakeMessages(folder), received);
    });
}

}  // namespace gridlane
