/*
 * Runs four panels that pass values to each other through Preferences instead of direct calls. The
 * pitch and reverb panels store pitch, delay and wet values; the menu reads them back in
 * ApplyEngineSettings, when it is enabled and whenever a panel is chosen. The preview panel drives
 * the revs and the stereo position, and its reset deletes the stored values and reloads the scene.
 */
#include "tools/engine_tuning/engine_tools.h"

#include "engine/assets/scene_loader.h"
#include "engine/core/format.h"
#include "tools/engine_tuning/engine_audio_test_constants.h"

namespace gridlane {

DESCRIBED(UIEngineMenuTool)
DESCRIBED(UIEnginePitchTool)
DESCRIBED(UIEngineReverbTool)
DESCRIBED(UIEnginePreviewTool)

namespace {

using Stored = EngineAudioTestConstants;

void Store(const std::string& key, float value) {
    Preferences::SetFloat(key, value);
    Preferences::Save();
}

void Show(Label& label, const char* what, float value) {
    label.SetText(Format("{0}: {1:0.00}", what, value));
}

}  // namespace

// ---- The menu

void UIEngineMenuTool::OnFirstFrame() {
    int panel = Preferences::GetInt(Stored::k_prefKey);
    // Set silently, because the next line calls OnMenuSet itself.
    m_dropdown->SetValueSilently(panel);
    OnMenuSet(panel);
}

void UIEngineMenuTool::OnMenuSet(int panel) {
    const std::array blocks{&m_block1, &m_block2, &m_block3};
    if (panel >= 0 && panel < std::ssize(blocks)) {
        for (const auto* block : blocks) {
            for (const Ref<SceneObject>& object : *block) {
                // An object may stand in several blocks. Asking whether the chosen block holds it
                // gives the same answer at each visit, whereas switching whole blocks off and on
                // would depend on their order.
                object->SetActive(std::ranges::count(*blocks[panel], object) > 0);
            }
        }
    }
    Preferences::SetInt(Stored::k_prefKey, panel);
    Preferences::Save();
    ApplyEngineSettings();
}

void UIEngineMenuTool::ApplyEngineSettings() const {
    for (int set = 0; set < std::ssize(m_audioRootObjects); ++set) {
        for (const SceneObject* child : m_audioRootObjects[set]->Children()) {
            if (Ref<DampedAudioSource> recording = child->Find<DampedAudioSource>()) {
                // The child at index 0 keeps pitch 1, and each later one takes the pair below it:
                // index 2 uses pair 1, by default 0.85. There are five default pitches, so a
                // recording's index must not exceed 5, or at() throws.
                int pair = child->SiblingIndex() - 1;
                recording->SetPitches(pair < 0 ? 1 : Stored::StartPitch(set, pair), 1);
            }
        }
    }
    if (m_engineAudio) {
        m_engineAudio->SetDelay(Stored::Delay());
        m_engineAudio->WetFactor = Stored::Wet();
    }
}

// ---- Pitch

void UIEnginePitchTool::OnSetClipType(int type) {
    m_clipType = type >= 0 && type <= 2 ? type : m_clipType;
    for (int set = 0; set < std::ssize(m_selectionGlows); ++set) {
        m_selectionGlows[set]->SetActive(set == type);
    }
    // The slider chooses the lower recording of a pair, so it ends one before the last: six clips
    // give a range of 0 to 4.
    m_clipSlider->SetRange(0, static_cast<float>(TargetClips().size()) - 2);
    // Applies the old index again, so that the same pair plays from the newly chosen set.
    OnSetClipIndex(static_cast<float>(m_clipIndex));
}

void UIEnginePitchTool::OnSetClipIndex(float value) {
    auto play = [&](SoundSource& source, Label& name, int index) {
        source.Stop();
        source.SetClip(TargetClips()[index]);
        source.Play();
        name.SetText(source.Clip()->name);
    };
    // An index without a neighbour above it leaves the playing pair as it is; only the pitch is
    // read again.
    if (auto index = static_cast<int>(std::lrint(value)); index >= 0 && index + 1 < std::ssize(TargetClips())) {
        m_clipIndex = index;
        play(*m_audio1, *m_clipName1, index);
        play(*m_audio2, *m_clipName2, index + 1);
        m_clipText->SetText(fmt::format("Clip: {}", index + 1));
    }
    GetPitch();
}

void UIEnginePitchTool::GetPitch() {
    m_pitchSlider->SetValueSilently(Stored::StartPitch(m_clipType, m_clipIndex));
    // The slider was set silently, so the sound and the label are brought in line here.
    OnPitchChanged(m_pitchSlider->Value());
}

void UIEnginePitchTool::OnPitchChanged(float pitch) {
    m_audio2->SetPitch(pitch);
    Show(*m_pitchText, "Pitch", pitch);
}

void UIEnginePitchTool::OnSetPitch() {
    Store(Stored::PitchKey(m_clipType, m_clipIndex), m_pitchSlider->Value());
}

// ---- Reverb

void UIEngineReverbTool::OnFirstFrame() {
    m_delaySlider->SetValue(Stored::Delay());
    m_wetSlider->SetValue(Stored::Wet());
}

void UIEngineReverbTool::OnSetDelay(float delay) {
    Show(*m_delayText, "Delay", delay);
    Store(Stored::k_delayKey, delay);
}

void UIEngineReverbTool::OnSetWet(float wet) {
    Show(*m_wetText, "Wet", wet);
    Store(Stored::k_reverbKey, wet);
}

// ---- Preview

void UIEnginePreviewTool::OnSplitCombineButton() {
    m_isSplit = !m_isSplit;
    Pan();
}

void UIEnginePreviewTool::OnSwap() {
    m_isSwapped = !m_isSwapped;
    Pan();
}

void UIEnginePreviewTool::Pan() const {
    // The two sets get opposite values. At the start, split and swapped, set 0 is at -1 and set 1
    // at 1; combined, both are at 0.
    float pan = !m_isSplit ? 0.f : m_isSwapped ? -1.f : 1.f;
    for (size_t set = 0; set < 2 && m_audioSources.size() >= 2; ++set) {
        // Inactive recordings are included, so that they already have their side when they are
        // activated.
        for (const Ref<SoundSource>& source : m_audioSources[set]->FindAllBelow<SoundSource>(Inactive::Include)) {
            source->SetPan(set == 0 ? pan : -pan);
        }
    }
    m_swapButton->SetInteractable(m_isSplit);
    m_splitButtonText->SetText(m_isSplit ? "Combine (Mono)" : "Split");
    m_splitSpectrum->SetEnabled(m_isSplit);
}

void UIEnginePreviewTool::OnRPMChanged(float rpm) {
    m_engineAudio->SetRpm(rpm);
    Show(*m_rpmText, "RPM", rpm);
}

void UIEnginePreviewTool::OnResetAllButton() {
    // This also deletes the chosen menu panel. The reload makes the panels read their values
    // again, now the defaults.
    Preferences::DeleteAll();
    SceneLoader::Load(Scene::Active().Name(), LoadScene::Replace);
}

}  // namespace gridlane
