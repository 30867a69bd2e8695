// The lab's scenes "Campaigns" and "UserProperties": the older client of the campaign server, step by step.
#include "engine/assets/object_template.h"
#include "engine/assets/scene_loader.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/ui/text_field.h"
#include "features/marketing/older_campaigns/corvex_campaigns.h"
#include "platform/analytics/parameter_forms.h"
#include "platform/corvex_core.h"
#include "platform/device_facts.h"
#include "platform/device_identity.h"
#include "platform/languages/language.h"
#include "platform/remote_config/firebase_check_and_fix_dependencies.h"
#include "platform/services/corvex_analytics.h"
#include "tools/campaign_test/campaign_view.h"

namespace gridlane {

namespace {

// The common prefix makes this scene's lines easy to find in the log.
void AddLog(const std::string& log, bool isError = false) {
    (isError ? Log::Error : Log::Info)("Campaigns[Test App] - " + log);
}

/// Runs the action and logs any error, so that the scene stays usable.
void Try(const char* firstLine, const char* failure, const std::function<void()>& action) {
    AddLog(firstLine);
    try {
        action();
    } catch (const std::exception& error) {
        AddLog(failure + std::string(error.what()), true);
    }
}

// Shows the client's campaigns as a list of buttons and the clicked one in campaignView. The
// buttons of the scene act on the client, and most clear the page first; the list is filled again
// by OnCampaignsUpdated, which runs as the client's event or through ShowKnownCampaigns.
// m_selected ties the page together: links open from it, and pictures that arrive late are checked
// against it.
class CampaignsTest : public Component {
    DESCRIBE(CampaignsTest, Component, numberOfCampaigns, campaignRow, listContent, campaignView, deviceView,
             OnStartButtonPressed, OnStopButtonPressed, OnUnloadImagesButtonPressed, OnLoadImagesButtonPressed,
             OnRefreshButtonPressed, OnDestroyButtonPressed, OnSetUserPropertiesButtonPressed, OnReadMoreButtonPressed,
             OnCTAButtonPressed)
protected:
    void OnCreated() override {
        AddLog("Campaign Test Scene Awake");
        AddLog("Getting users Advertising ID");
        // Comes first, because OnFirstFrame and the start button use the ID that is stored here.
        SetAdvertisingID(DeviceIdentity::AdvertisingIdentifier());
        AddLog("Doing FireBase dependency check");
        // The answer may come after the scene was left, so WhileAlive guards the call to this
        // component. The result of the check is ignored: the campaigns are set up either way.
        FirebaseCheckAndFixDependencies::StartDependencyCheck(
            [setUp = WhileAlive(this, &CampaignsTest::SetUpCampaigns)](bool) {
                AddLog("Setting up campaigns on Main Thread");
                // Setting up touches labels and scene objects, so it is handed to the main thread,
                // whichever thread the check answers on.
                CorvexCore::ExecuteOnMainThread(setUp);
            });
    }
    void OnEnabled() override {
        AddLog("Campaign Test Scene Enabled");
        // Paired with the removal in OnDisabled, so a disabled scene no longer rebuilds its list.
        Client().CampaignsUpdated.Add(this, &CampaignsTest::OnCampaignsUpdated);
    }
    void OnDisabled() override {
        AddLog("OnDisable called");
        // Client() goes through Create(), so without this question, leaving the scene could create
        // a client merely to unsubscribe from it.
        if (CorvexCampaigns::Exists()) {
            Client().CampaignsUpdated.Remove(this);
        }
    }
    void OnFirstFrame() override {
        AddLog("Campaign Test Scene Started");
        deviceView->SetText(Format("Advertising id: {0}\nVersion {1} on Android\nCountry {2}, language {3}",
                                   m_advertisingID, DeviceFacts::GetBundleVersion(), DeviceFacts::GetSystemCountry(),
                                   Language::CurrentLanguage()));
        ClearCampaignView();
    }

private:
    static CorvexCampaigns& Client() { return *CorvexCampaigns::Create(); }
    static void LogRoutine(const char* action) {
        AddLog(Format("{0} - Coroutine running: {1}", action, Client().IsGettingCampaigns()));
    }

    void SetAdvertisingID(std::string advertisingId) {
        m_advertisingID = std::move(advertisingId);
        // Uses the member, since the parameter has been moved from.
        Client().SetUserId(m_advertisingID);
        AddLog("Campaigns Advertising ID from Application: " + m_advertisingID);
    }

    void SetUpCampaigns() {
        AddLog("Creating Corvex Campaigns");
        ShowKnownCampaigns();
    }

    void ShowKnownCampaigns() {
        // Fills the list from what the client already holds, without waiting for its event.
        if (Client().HasAnyCampaigns()) {
            OnCampaignsUpdated();
        }
    }

    void OnCampaignsUpdated() {
        AddLog("Campaigns Updated");
        // Each update rebuilds the list from nothing; without this, campaigns shown before would
        // appear twice. It also drops the selection, so the user has to click again after an
        // update.
        ClearAll();
        // Counts only the inbox messages, while the list below has a row for every campaign, so
        // the number can be smaller than the list.
        numberOfCampaigns->SetText(Format("In the inbox: {0}", Client().CampaignCount(CampaignIntent::InboxMessage)));
        for (const Ref<Campaign>& campaign : Client().AllCampaigns()) {
            SceneObject& row = campaignRow->Instantiate(listContent.Get());
            row.SetName(campaign->Name());
            row.FindBelow<Label>(Inactive::Include)->SetText(campaign->Name());
            // The lambda copies the Ref, as the loop variable is gone by the time of the click.
            row.Find<Button>()->clicked.Add(this, [this, campaign] { OnCampaignClicked(*campaign); });
            AddLog("Campaign added to list: " + row.Name());
        }
    }

    void ClearCampaignView() {
        AddLog("Clear campaign view");
        // Must be reset together with the view: a picture still on its way then no longer matches
        // the selection and isn't put on the empty page.
        m_selected = nullptr;
        campaignView->Clear();
    }

    void ClearCampaignList() {
        AddLog("Clearing campaign list");
        for (SceneObject* row : listContent->Children()) {
            row->Destroy();
        }
    }

    void ClearAll() {
        ClearCampaignView();
        ClearCampaignList();
    }

    void OnCampaignClicked(Campaign& campaign) {
        AddLog("Campaign Clicked: " + campaign.Name());
        // Set before the pictures are requested, because their callback compares against it, even
        // if it should run at once.
        m_selected = campaign;
        // Asks whether the campaign was seen before it is marked below, so the page tells the
        // state before this click. Show also clears the old pictures, so it must precede the
        // fetching.
        campaignView->Show(campaign, Client().HasSeenCampaign(campaign));
        AddLog(campaign.Details().allowReadMore ? "Read More URL: " + campaign.GetReadMoreLink()
                                                : "No Read More for campaign");
        AddLog(campaign.CtaTarget() != CampaignCta::None ? "CTA Target: " + campaign.GetCtaTarget()
                                                         : "No CTA for campaign");
        if (!imagesUnloaded) {
            FetchPicture(campaign, Campaign::Size::Primary, "Setting Primary Image",
                         "Failed to fetch primary image :(");
            FetchPicture(campaign, Campaign::Size::Thumbnail, "Setting Thumbnail", "Failed to fetch thumbnail :(");
        }
        AddLog("Marking campaign as seen: " + campaign.Name());
        Client().AddSeenCampaign(campaign.Id(), campaign.Version());
    }

    void FetchPicture(Campaign& campaign, Campaign::Size size, const char* success, const char* failure) {
        // Remembers which campaign was asked for. If the user clicks A and then B, A's picture
        // arrives while B is selected and is dropped. The two messages are captured as plain
        // pointers, so callers must pass texts that outlive the request, such as literals.
        auto arrived = [=, this, asked = Ref(&campaign)](const std::shared_ptr<Texture>& texture) {
            if (m_selected == asked) {
                AddLog(texture ? success : failure);
                // A missing texture is passed on as well, which hides the image.
                campaignView->SetTexture(size, texture);
            }
        };
        campaign.GetCreativeTexture(this, arrived, size);
    }

    void LogImageStatus() const {
        for (const Ref<Campaign>& campaign : Client().AllCampaigns()) {
            // The call without a size is logged as the primary picture.
            AddLog(Format("Loaded {0}: Primary/Thumbnail | {1}/{2}", campaign->Owner().Name(),
                          campaign->CreativeTexture() != nullptr,
                          campaign->CreativeTexture(Campaign::Size::Thumbnail) != nullptr));
        }
    }

    void OnReadMoreButtonPressed() {
        // Needs a selection. The view enables this button only in Show and disables it in Clear,
        // which runs whenever m_selected is reset.
        const std::string link = m_selected->GetReadMoreLink();
        Try(("Read More URL: " + link).c_str(), "Error calling Read More URL: ", [&] { m_selected->OpenUrl(link); });
    }
    void OnCTAButtonPressed() {
        // The temporary string lives until Try returns, so its c_str() stays valid throughout the
        // call.
        Try(("Target URL: " + m_selected->GetCtaTarget()).c_str(),
            "Error calling CTA: ", [this] { m_selected->OpenCtaTarget(); });
    }

    void OnStartButtonPressed() {
        Try("Start Button Pressed", "Error Start Campaigns: ", [this] {
            ClearAll();
            Client().StartGettingCampaigns();
            Client().SetUserAdvertisingID(m_advertisingID);
            AddLog("Setting User Advertising ID: " + m_advertisingID);
            LogRoutine("Start");
            ShowKnownCampaigns();  // the client reports them again only when they have changed
        });
    }
    void OnStopButtonPressed() {
        Try("Stop Button Pressed", "Failed to stop campaigns: ", [this] {
            ClearAll();
            Client().StopGettingCampaigns(false);
            LogRoutine("Stop");
        });
    }
    void OnUnloadImagesButtonPressed() {
        Try("Unload Images Button Pressed", "Failed to unload images: ", [this] {
            if (Client().HasAnyCampaigns()) {
                // The page lets go of its pictures before the client unloads them, so it doesn't
                // go on showing textures that are being removed.
                ClearCampaignView();
                Client().UnloadImages(true, true);
                LogImageStatus();
            }
            // Set even without campaigns, so those that arrive later don't load pictures on a
            // click either. If unloading throws, the flag keeps its old value.
            imagesUnloaded = true;
        });
    }
    void OnLoadImagesButtonPressed() {
        Try("Load Images Button Pressed", "Failed to load images: ", [this] {
            if (Client().HasAnyCampaigns()) {
                ClearCampaignView();
                Client().LoadImages();
                // Logged right after the request, so a picture that hasn't arrived by then is
                // reported as not loaded.
                LogImageStatus();
            } else {
                AddLog("No campaigns to load images");
            }
            // From now on a click fetches pictures again. The page was cleared but the list
            // wasn't, so the user can pick a row straight away.
            imagesUnloaded = false;
        });
    }
    void OnRefreshButtonPressed() {
        Try("Refresh Button Clicked", "Failed to refresh campaigns: ", [this] {
            // Unlike the start button, this doesn't show the known campaigns again: the list stays
            // empty until the client reports an update.
            ClearAll();
            Client().ForceRefresh();
            LogRoutine("Refresh");
        });
    }
    void OnDestroyButtonPressed() {
        Try("Destroy button pressed", "Failed to destroy campaigns: ", [this] {
            ClearAll();
            Client().DestroyCampaigns();
            // Asks through Client() again, and "null" in the message means that the list of
            // campaigns is empty.
            AddLog(Format("Destroy - Campaigns null: {0}", Client().AllCampaigns().empty()));
        });
    }
    void OnSetUserPropertiesButtonPressed() {
        Try("User properties button pressed", "Failed to load user properties scene: ", [] {
            SceneLoader::Load("lab/UserProperties", LoadScene::Replace);
        });
    }

    Ref<Label> numberOfCampaigns;
    std::shared_ptr<ObjectTemplate> campaignRow;  // the button for a campaign in the list
    Ref<SceneObject> listContent;
    Ref<CampaignView> campaignView;
    Ref<Label> deviceView;

    bool imagesUnloaded = false;  // if set, selecting a campaign doesn't load its pictures
    std::string m_advertisingID;
    // Set by a click on a row, null while the page is empty.
    Ref<Campaign> m_selected;
};
DESCRIBED(CampaignsTest)

/// Sets two properties of the player, by which campaigns can be targeted.
class CampaignsUserProperties : public Component {
    DESCRIBE(CampaignsUserProperties, Component, userIDInput, totalRunsInput, results, SendCampaignUserProperties,
             OnCampaignsButtonPressed)
protected:
    void OnCreated() override {
        // The session is started with the scene, before the button can send a property.
        CorvexAnalytics::Create();
        CorvexAnalytics::StartSession();
    }

private:
    void OnCampaignsButtonPressed() { SceneLoader::Load("lab/Campaigns", LoadScene::Replace); }

    void SendCampaignUserProperties() {
        try {
            // Each property is sent by itself, so if the second one throws, the first has already
            // gone out although the label shows an error.
            SetUserProperty("CampaignsUserID", userIDInput->Text());
            SetUserProperty("CampaignsTotalRuns", totalRunsInput->Text());
            results->SetText(Format("User Properties Sent: UserID - {0} Total Runs - {1}", userIDInput->Text(),
                                    totalRunsInput->Text()));
        } catch (const std::exception& error) {
            Log::Exception();
            results->SetText(std::string("Error Sending User Properties ") + error.what());
        }
    }

    static void SetUserProperty(std::string_view rawName, std::string_view rawValue) {
        // Name and value are brought into the form for Firebase before sending. The log shows this
        // form, while the label in the scene shows the text as typed.
        const std::string name = AppPlatformFormat::FirebaseFormatUserProp(rawName);
        const std::string value = AppPlatformFormat::FirebaseFormatUserValue(rawValue);
        CorvexAnalytics::LogUserUpdate(AnalyticsPayload{{name, value}}, EAnalyticsProvider::k_eFirebase);
        Log::Info(Format("SetUserProperty: {0}, {1}", name, value));
    }

    Ref<TextField> userIDInput;
    Ref<TextField> totalRunsInput;
    Ref<Label> results;
};
DESCRIBED(CampaignsUserProperties)

}  // namespace

}  // namespace gridlane
