/*
 * Picks from a campaign what suits this device: the text by its language, and the button's target
 * by its platform.
 */
#include "features/marketing/campaign_server/campaign_details.h"

#include "platform/device_facts.h"
#include "platform/languages/language.h"

namespace gridlane {

namespace {

std::string LanguageSuffix() {
    using enum LanguageCode;
    // These suffixes are parts of the keys in messageLocales, so their spelling must match the
    // keys, even "zntw" and "zncn". Other languages use "en".
    static const std::map<LanguageCode, const char*> kSuffixes{
        {FR, "fr"}, {DE, "de"}, {ES, "es"},      {ES_MX, "esmx"}, {IT, "it"}, {PT_BR, "ptbr"}, {RU, "ru"},
        {KO, "ko"}, {JA, "ja"}, {ZH_TW, "zntw"}, {ZH_CN, "zncn"}, {HU, "hu"}, {NL, "nl"},      {FI, "fi"}};
    auto suffix = kSuffixes.find(Language::CurrentLanguage());
    return suffix == kSuffixes.end() ? "en" : suffix->second;
}

}  // namespace

std::string CampaignDetails::Text(const std::string& prefix, const std::string& suffix) const {
    auto text = messageLocales.find(prefix + LanguageSuffix() + suffix);
    // For the prefix "title" in German, "titlede" is looked up first, and "titleen" only if that
    // entry is there but empty. A missing "titlede" skips this step and gives an empty text.
    if (text != messageLocales.end() && text->second.empty()) {
        text = messageLocales.find(prefix + "en" + suffix);
    }
    return text == messageLocales.end() ? "" : text->second;
}

std::string CampaignDetails::EnglishTitle() const {
    return messageLocales.contains("titleen") ? messageLocales.at("titleen") : "";
}

std::string CampaignDetails::Target(CampaignCta cta) const {
    switch (cta) {
        case CampaignCta::Platform:
            return DeviceFacts::IsDeviceAndroid() ? androidStoreUrl : appleStoreUrl;
        case CampaignCta::Deeplink:
            return DeviceFacts::IsDeviceAndroid() ? androidDeeplinkUrl : iOsDeeplinkUrl;
        case CampaignCta::External:
            return externalUrl;
        case CampaignCta::Helpshift:
            return helpshiftID;
        // Reached for None, and for numbers outside the enumeration.
        default:
            return "";
    }
}

}  // namespace gridlane
