// One message of the older client, with its two pictures.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/json.h"
#include "engine/scene/component.h"
#include "engine/view/texture.h"
#include "features/marketing/campaign_server/campaign_details.h"

namespace gridlane {

class Campaign : public Component {
    DESCRIBE(Campaign, Component)
public:
    using IntentType = CampaignIntent;
    using CtaType = CampaignCta;
    using ScheduleType = CampaignSchedule;
    /// Gets null when the picture can't be loaded.
    using TextureAction = std::function<void(const std::shared_ptr<Texture>&)>;
    enum class Size { Primary, Thumbnail };

    void SetCampaignData(CampaignDetails details) { m_campaignDetails = std::move(details); }
    const CampaignDetails& Details() const { return m_campaignDetails; }
    const std::string& Id() const { return m_campaignDetails.id; }
    const std::string& Name() const { return m_campaignDetails.name; }
    int Version() const { return m_campaignDetails.campaignVersion; }
    template <class T>
    T GetCustomData() const {
        return m_campaignDetails.customData.empty() ? T() : ParseJson(m_campaignDetails.customData).get<T>();
    }

    /// A name that the game doesn't know gives a warning, and counts as Unknown, Continuous or None.
    IntentType Intent() const;
    ScheduleType ScheduleTarget() const;
    CtaType CtaTarget() const;

    std::string GetTitle() const { return m_campaignDetails.Text("title"); }
    std::string GetMessage() const { return m_campaignDetails.Text(""); }
    std::string GetButtonText() const { return CtaTarget() == CtaType::None ? "" : m_campaignDetails.Text("button"); }
    std::string GetReadMoreText() const { return ReadMore(""); }
    std::string GetReadMoreLink() const { return ReadMore("link"); }

    std::string GetCtaTarget() const { return m_campaignDetails.Target(CtaTarget()); }
    void OpenCtaTarget() const;
    void OpenUrl(const std::string& url) const;

    // ---- Pictures

    /// Null until the picture has been downloaded.
    const std::shared_ptr<Texture>& CreativeTexture(Size size = Size::Primary) const {
        return m_creatives[Index(size)].texture;
    }
    /// Calls back when the picture is there, which may be at once, or when it can't be loaded. The callback is dropped
    /// when its owner has gone.
    void GetCreativeTexture(const Object* owner, TextureAction callback, Size size = Size::Primary);
    void RemoveCreativeTextureCallback(const Object* owner, Size size = Size::Primary);
    void PreLoadCreativeTexture(Size size = Size::Primary);
    /// Lets go of the picture, and aborts its download. Callbacks that still wait are served by the next download.
    void UnloadCreativeTexture(Size size = Size::Primary);

private:
    struct Creative {
        std::shared_ptr<Texture> texture{};
        Started download{};
        std::vector<std::pair<Ref<const Object>, TextureAction>> waiting{};
    };

    static size_t Index(Size size) { return static_cast<size_t>(size); }
    template <class Kind>
    Kind Read(const std::string& text, const char* what, Kind otherwise) const;
    std::string ReadMore(const std::string& suffix) const;
    Routine Download(Size size);
    void ServeWaiting(Creative& creative);
    void LogError(const std::string& message) const;

    CampaignDetails m_campaignDetails;
    Creative m_creatives[2];
};

}  // namespace gridlane
