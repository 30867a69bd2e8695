// Records the screen and broadcasts it live. The game has no provider for either.
#pragma once

#include <map>

#include "engine/core/enum_flags.h"
#include "engine/core/signal.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

// Each provider is one bit, so that a mask can name several: 1 | 2 is 3, both providers. k_eAll
// sets bits 0 to 27, so a new provider needs a free bit among these to be reached by it.
NAMED_ENUM(EBroadcastProvider, int, k_eNone = 0, k_eReplayKit = 1, k_eEveryPlay = 2, k_eAll = 0x0FFFFFFF)
ENUM_FLAGS(EBroadcastProvider)

/// A provider overrides what it can do.
class IBroadcastProvider {
public:
    virtual ~IBroadcastProvider() = default;
    // Register uses this as the key and as the bit to test against a mask, so it must not be
    // shared with another provider.
    virtual EBroadcastProvider Id() const = 0;
    // Asked only in Register: a provider that turns inactive later still gets commands and
    // questions.
    virtual bool IsActive() const = 0;
    virtual void OnCreated() {}
    virtual void OnDestroyed() {}
    virtual void OnApplicationFocus(bool /*isFocused*/) {}

    // The default no leaves the answer to the other providers of the mask.
    virtual bool IsAvailable() const { return false; }
    virtual bool IsMicrophoneEnabled() const { return false; }
    virtual bool IsRecording() const { return false; }
    virtual bool IsBroadcastingAvailable() const { return false; }
    virtual bool IsBroadcasting() const { return false; }
    virtual bool IsPaused() const { return false; }

    // The default does nothing and reports nothing, so ask IsAvailable and the like first to learn
    // whether a command can have an effect.
    virtual void StartRecording(bool /*enableMicrophone*/) {}
    virtual void StopRecording(bool /*previewImmediately*/) {}
    virtual void DiscardRecording() {}
    virtual void PreviewRecording() {}
    virtual void ShowBroadcastUI(bool /*autoStart*/) {}
    virtual void StartBroadcast() {}
    virtual void StopBroadcast() {}
    virtual void PauseBroadcast() {}
    virtual void ResumeBroadcast() {}
};

/// A command goes to each provider of the mask. A question is true when one of them says yes.
class CorvexBroadcast : public CorvexSingleton<CorvexBroadcast> {
    DESCRIBE(CorvexBroadcast, CorvexSingleton<CorvexBroadcast>, OnApplicationFocus)
public:
    using Mask = EBroadcastProvider;
    using Provider = IBroadcastProvider;
    // Written out because they count down from -5800 to -5809, while an enum counts up by itself.
    NAMED_ENUM_IN_CLASS(RecordError, int, None = 0, Unknown = -5800, UserDeclined = -5801, Disabled = -5802,
                        FailedToStart = -5803, Failed = -5804, InsufficientStorage = -5805, Interrupted = -5806,
                        ContentResize = -5807, BroadcastInvalidSession = -5808, SystemDormancy = -5809)

    // The providers raise these.
    static inline Signal<bool, RecordError> OnRecordingStarted;
    // The signals are static: listeners can connect without an instance, and OnDestroyed doesn't
    // clear them.
    static inline Signal<bool, RecordError> OnRecordingStopped;
    static inline Signal<bool> OnShowPreview;
    static inline Signal<std::vector<std::string>> OnPreviewFinished;
    static inline Signal<> OnBroadcastStartRequested;
    static inline Signal<bool, RecordError> OnBroadcastUIComplete;
    static inline Signal<bool, RecordError> OnBroadcastStarted;
    static inline Signal<bool, RecordError> OnBroadcastStopped;

    /// Adds a provider; one that isn't active is ignored.
    void Register(std::shared_ptr<Provider> provider);

    // False too when the mask fits no registered provider.
    bool IsAvailable(Mask mask) const { return Any(mask, &Provider::IsAvailable); }
    bool IsMicrophoneEnabled(Mask mask) const { return Any(mask, &Provider::IsMicrophoneEnabled); }
    bool IsRecording(Mask mask) const { return Any(mask, &Provider::IsRecording); }
    bool IsBroadcastingAvailable(Mask mask) const { return Any(mask, &Provider::IsBroadcastingAvailable); }
    bool IsBroadcasting(Mask mask) const { return Any(mask, &Provider::IsBroadcasting); }
    bool IsPaused(Mask mask) const { return Any(mask, &Provider::IsPaused); }

    // Reaches the providers in the order of their numbers, k_eReplayKit before k_eEveryPlay.
    void StartRecording(bool enableMicrophone, Mask mask) { Each(mask, &Provider::StartRecording, enableMicrophone); }
    void StopRecording(bool previewImmediately, Mask mask) { Each(mask, &Provider::StopRecording, previewImmediately); }
    void DiscardRecording(Mask mask) { Each(mask, &Provider::DiscardRecording); }
    void PreviewRecording(Mask mask) { Each(mask, &Provider::PreviewRecording); }
    void ShowBroadcastUI(bool autoStart, Mask mask) { Each(mask, &Provider::ShowBroadcastUI, autoStart); }
    void StartBroadcast(Mask mask) { Each(mask, &Provider::StartBroadcast); }
    void StopBroadcast(Mask mask) { Each(mask, &Provider::StopBroadcast); }
    void PauseBroadcast(Mask mask) { Each(mask, &Provider::PauseBroadcast); }
    void ResumeBroadcast(Mask mask) { Each(mask, &Provider::ResumeBroadcast); }

protected:
    void OnDestroyed() override { Each(Mask::k_eAll, &Provider::OnDestroyed); }
    // A pause counts as a loss of focus, so a provider may hear the same state twice in a row.
    void OnPause(bool paused) override { OnApplicationFocus(!paused); }

private:
    void OnApplicationFocus(bool isFocused) { Each(Mask::k_eAll, &Provider::OnApplicationFocus, isFocused); }
    // The member pointer leads to a virtual method, so the provider's own override answers.
    bool Any(Mask mask, bool (Provider::*question)() const) const;
    // Arguments is deduced both from the command and from the values, so their types must agree
    // exactly: an int for a bool parameter doesn't compile.
    template <class... Arguments>
    void Each(Mask mask, void (Provider::*command)(Arguments...), Arguments... arguments) {
        for (const auto& [id, provider] : m_broadcastProviders) {
            if (HasAny(mask, id)) {
                (*provider.*command)(arguments...);
            }
        }
    }

    // Shares ownership, so a provider lives at least until it is replaced or this object goes.
    std::map<EBroadcastProvider, std::shared_ptr<Provider>> m_broadcastProviders;
};

}  // namespace gridlane
