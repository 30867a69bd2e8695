/*
 * Runs the consent flow of ConsentManager against a scripted platform and a given age, and checks
 * the restrictions that PrivacyConsent then reports for each service. The fixture clears the
 * stored preferences, Start sets up the manager and lets its routine finish, and the tests look at
 * the stored result, the number of dialogs and the callbacks. Settings of the platform must be
 * changed before Start, because the flow reads them there.
 */
#include "features/consent/consent_manager.h"

#include "engine/program/test_frame.h"
#include "features/consent/privacy_consent.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {
namespace {

/// A consent platform that answers as the test wants.
class ScriptedPlatform : public IConsentPlatform {
public:
    bool fails = false;
    bool shouldCollect = true;
    ConsentInteraction interaction = ConsentInteraction::Granular;
    int dialogs = 0;
    // Ads is granted and Statistics denied, so the two services must end differently. Unknown
    // isn't among the data processors given to the manager.
    std::vector<ServiceConsent> consents{{"a", "Ads", true}, {"s", "Statistics", false}, {"x", "Unknown", true}};

    void Initialize(std::function<void(const Readiness&)> ready,
                    std::function<void(const std::string&)> failed) override {
        // Answers at once, within the call, so the flow must cope with a callback that comes
        // before Initialize returns.
        fails ? failed("no network") : ready({shouldCollect, consents});
    }
    void ShowFirstLayer(std::function<void(const Dismissal&)> dismissed) override {
        ++dialogs;
        dismissed({interaction, consents});
    }
    void SetDisablesBackButton(bool) override {}
    void Reset() override {}
};

// An age gate that has already been answered. HasSelectedAge is true from the start, so the flow
// gets its age though Show does nothing.
class ChosenAge : public Object, public IAgeGate {
public:
    explicit ChosenAge(AgeGroup group) : m_group(group) {}
    bool ShouldShowAgeGate() const override { return true; }
    void Show() override {}
    void Dismiss() override {}
    bool HasSelectedAge() const override { return true; }
    AgeGroup GetAgeGroup() const override { return m_group; }

private:
    AgeGroup m_group;
};

class ConsentManagerTest : public testing::Test, protected TestFrame {
protected:
    // Preferences outlive a test, and an age or consent stored by an earlier one would change the
    // flow.
    ConsentManagerTest() { CorvexPlayerPrefs::DeleteAll(); }

    void Start(AgeGroup age) {
        manager->Initialize({.AgeGate = std::make_shared<ChosenAge>(age),
                             .Age = std::make_shared<AgeLocalStorageStrategy>(),
                             .RegionRestrictions = std::make_shared<DefaultRestrictionsStrategy>(),
                             .MustHaveCmp = true,
                             .ConsentPlatform = platform,
                             .DataProcessors = {{"Ads", "a"}, {"Statistics", "s"}}});
        // The flow is a routine that goes on from frame to frame, so its result can be checked
        // only after RunFrames.
        manager->StartRoutine(manager->StartConsentFlow([this] { ++completed; }));
        RunFrames(2);
    }
    /// Which restrictions are on for a service.
    static std::string Restrictions(const std::string& service) {
        std::string restrictions;
        for (const PrivacyConsent::DPSState& state : PrivacyConsent::GetConsentsForDps(service)) {
            // Each name is followed by a space, also the last one, which is why the expected texts
            // end with a space.
            restrictions += state.Allow ? ToText(state.Consent) + " " : "";
        }
        return restrictions;
    }

    Ref<ConsentManager> manager = SceneObject::Create("Consent").AddComponent<ConsentManager>();
    std::shared_ptr<ScriptedPlatform> platform = std::make_shared<ScriptedPlatform>();
    int completed = 0;
};

TEST_F(ConsentManagerTest, TheAgeDecidesWhatServicesMayDoAndWhatIsAsked) {
    struct Case {
        AgeGroup age;
        const char* ads;
        const char* statistics;
        int dialogs;
    };
    // The two youngest groups get fixed restrictions and no dialog. For the two older ones the
    // platform's consents decide: Ads was granted and has no restriction, while Statistics was
    // denied and may not track.
    for (const Case& c :
         {Case{AgeGroup::AgeGroup0, "COPPA FullPrivacy NoTracking ", "COPPA FullPrivacy NoTracking ", 0},
          {AgeGroup::AgeGroup1, "NoTracking ", "NoTracking ", 0},
          {AgeGroup::AgeGroup2, "", "NoTracking ", 1},
          {AgeGroup::AgeGroup3, "", "NoTracking ", 1}}) {
        // The same manager runs all four cases, so the preferences, the count of dialogs and the
        // count of completions must start afresh.
        CorvexPlayerPrefs::DeleteAll();
        platform = std::make_shared<ScriptedPlatform>();
        completed = 0;
        Start(c.age);
        EXPECT_EQ(completed, 1);
        EXPECT_EQ(Restrictions("Ads"), c.ads) << ToText(c.age);
        EXPECT_EQ(Restrictions("Statistics"), c.statistics) << ToText(c.age);
        EXPECT_EQ(platform->dialogs, c.dialogs) << ToText(c.age);
        EXPECT_EQ(manager->CanResurfaceCMP(), c.dialogs == 1) << ToText(c.age);
    }
}

TEST_F(ConsentManagerTest, APlatformThatCannotStartLeavesTheStrictestPrivacy) {
    platform->fails = true;
    Start(AgeGroup::AgeGroup3);
    // The flow completes in spite of the failure, so the game isn't held up, and even the oldest
    // group gets the restrictions of the youngest.
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(Restrictions("Ads"), "COPPA FullPrivacy NoTracking ");
    EXPECT_FALSE(manager->CanResurfaceCMP());
}

TEST_F(ConsentManagerTest, TheOptionsShowTheDialogAgain) {
    platform->shouldCollect = false;
    Start(AgeGroup::AgeGroup3);
    EXPECT_EQ(platform->dialogs, 0);
    // There is nothing to report until a dialog has been shown.
    EXPECT_EQ(manager->CmpFlowAnalyticHandler(), nullptr);
    std::vector<bool> changes;
    manager->DisplayCMPDialog([&](bool changed) { changes.push_back(changed); }, true);
    // A dialog closed without a choice reports no change to its caller.
    platform->interaction = ConsentInteraction::NoInteraction;
    manager->DisplayCMPDialog([&](bool changed) { changes.push_back(changed); }, true);
    EXPECT_THAT(changes, testing::ElementsAre(true, false));
    AnalyticsPayload payload;
    // The type has the strictest alignment of the scalar types, so the reference made from it is
    // suitably aligned.
    std::max_align_t nobody;  // stands in for the collector, which the handler doesn't use
    manager->CmpFlowAnalyticHandler()->SetPayload(reinterpret_cast<AnalyticsCollector&>(nobody),
                                                  AnalyticsEventCode::Generic_Event, payload);
    // Both dialogs count, including the one without an interaction.
    EXPECT_EQ(*payload.Find("Count"), "2");
    EXPECT_EQ(*payload.Find("AgeSegment"), "18+");
}

}  // namespace
}  // namespace gridlane
