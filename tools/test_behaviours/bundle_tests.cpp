// The lab's scenes "Bundles" and "Download": pictures that come from the server's content bundles.
#include "engine/core/while_alive.h"
#include "engine/program/program.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "foundation/log/debug_utils.h"
#include "network/corvex_backend.h"
#include "network/server_addresses.h"
#include "platform/downloads/asset_bundle_manager.h"
#include "platform/downloads/bundle_download.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

namespace {

/// Each of the scenes has one.
AssetBundleManager& Bundles() {
    return *Scene::Find<AssetBundleManager>(Inactive::Skip);
}

std::string ContentServer() {
    return ServerAddresses::Of(CorvexBackend::CurrentHostType());
}

/// Belongs on an object with an image, which shows the picture once the bundles are loaded.
class TestAssetBundleImage : public Component {
    DESCRIBE(TestAssetBundleImage, Component, m_imageName)
protected:
    void OnFirstFrame() override {
        // Hides the graphic until there is a picture.
        Show(nullptr);
        // Both the bundles and the picture may arrive after this component is gone, hence
        // WhileAlive around each callback.
        Bundles().NotifyWhenReady(WhileAlive(this, [this] {
            // The bundle's name is the image's name up to the first dot: "flag.png" asks for
            // "flag". Without a dot, find gives npos and substr keeps the whole name.
            Bundles().LoadASync(m_imageName.substr(0, m_imageName.find('.')),
                                WhileAlive(this, &TestAssetBundleImage::Show));
        }));
    }

private:
    void Show(std::shared_ptr<Texture> texture) {
        // The picture goes to both kinds of image, since the object may carry either. Without a
        // texture the graphic stays disabled.
        UIUtils::SetTexture(Owner().Find<RawImage>(), texture);
        UIUtils::SetImageSprite(Owner().Find<Image>(), texture);
        Owner().Find<Graphic>()->SetEnabled(texture != nullptr);
    }

    std::string m_imageName;
};
DESCRIBED(TestAssetBundleImage)

class TestCDN : public Component {
    DESCRIBE(TestCDN, Component, m_spinWheel, OnDownloadButtonPressed)
private:
    void OnDownloadButtonPressed() {
        constexpr int kAnyDataVersion = -1;
        // Success and failure both end here. The error callback holds its own copy, because this
        // local is gone when a late answer comes.
        std::function<void()> hide = WhileAlive(this, [this] { StartRoutine(HideSpinWheel()); });
        Bundles().DownloadAndOpenBundles(ContentServer(), kAnyDataVersion, hide, [hide](const std::string& error) {
            DebugUtils::LogErrorFromStatic("No bundles: " + error, "TestCDN");
            hide();
        });
        // This may come after the call above, even if the answer is immediate: hide only starts a
        // routine, which waits half a second before it switches the wheel off.
        m_spinWheel->Owner().SetActive(true);
    }
    Routine HideSpinWheel() {
        AWAIT(Seconds(0.5));
        m_spinWheel->Owner().SetActive(false);
    }

    Ref<Graphic> m_spinWheel;
};
DESCRIBED(TestCDN)

/// Fetches one bundle: by a bare web request when it is "experimental", otherwise through the download cache.
class TestDownload : public Component {
    DESCRIBE(TestDownload, Component, m_url, m_fill, m_label, m_experimentalLabel, m_deleteButton, m_isExperimental,
             OnDeleteButtonClicked)
protected:
    void OnFirstFrame() override {
        m_experimentalLabel->SetText(m_isExperimental ? "Experimental" : "Standard WWW");
        m_deleteButton->SetInteractable(false);
        StartRoutine(GetAssetBundle());
    }
    void OnFrame() override {
        // Both are null before a request is made and after it has ended, and then the fill stays
        // as it is.
        if (m_www || m_wwwOld) {
            m_fill->SetFillAmount(m_www ? m_www->Progress() : m_wwwOld->Progress());
        }
    }

private:
    // The two branches differ in how they fetch, but both leave their outcome in error and
    // m_bundle, from which the shared end works.
    Routine GetAssetBundle() {
        m_label->SetText("Downloading...");
        std::string error;
        if (m_isExperimental) {
            // Kept in a member rather than a local, so that OnFrame can read the progress while
            // this routine waits.
            m_www = HttpClient::Shared()->Send({.url = ContentServer() + m_url});
            AWAIT(Until([this] { return m_www->IsDone(); }));
            error = ErrorOf(m_www->Response());
            // The body belongs to the exchange, so the bundle is opened before m_www is cleared
            // below.
            m_bundle = AssetBundle::Open(m_www->Response().body, 0);
        } else {
            m_wwwOld = std::make_shared<BundleDownload>(ContentServer() + m_url, 0);
            AWAIT(m_wwwOld->Run(0));
            error = m_wwwOld->Error();
            m_bundle = m_wwwOld->Bundle();
        }
        // From here on OnFrame no longer writes the fill, so the full bar set below remains, after
        // a failure too.
        m_www = nullptr;
        m_wwwOld = nullptr;
        m_fill->SetFillAmount(1);
        m_deleteButton->SetInteractable(true);
        // The bundle decides, not the error. An answer that arrives without an error but can't be
        // opened gives "WWW Error: It is no bundle".
        m_label->SetText(m_bundle ? "Download Complete!" : "WWW Error: " + (error.empty() ? "It is no bundle" : error));
        if (!m_bundle) {
            DebugUtils::LogError(this, m_label->Text(), "GetAssetBundle");
        }
    }

    void OnDeleteButtonClicked() {
        // Gives up this component's own hold on the bundle before the stored ones are deleted.
        // That deletes all bundles, not just the one fetched here, and the program then ends.
        m_bundle = nullptr;
        Bundles().DeleteAllBundles();
        Program::Quit();
    }

    std::string m_url;  // the part after the server's address
    Ref<Image> m_fill;
    Ref<Label> m_label;
    Ref<Label> m_experimentalLabel;
    Ref<Button> m_deleteButton;
    bool m_isExperimental = true;

    // One of these two is set during a download, as m_isExperimental chooses; the other stays
    // null.
    std::unique_ptr<HttpExchange> m_www;
    std::shared_ptr<BundleDownload> m_wwwOld;
    std::shared_ptr<const AssetBundle> m_bundle;
};
DESCRIBED(TestDownload)

}  // namespace

}  // namespace gridlane
