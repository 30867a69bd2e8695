// The answers to the questions about age and consent when nobody sits in front of the game.
#pragma once

#include <string>

#include "engine/core/members.h"
#include "features/consent/age.h"
#include "features/consent/consent_platform.h"

namespace gridlane {

/// data/settings/unattended_answers.json can change them. They are used only if the phone's dialogs answer themselves.
struct UnattendedAnswers {
    std::string age = "AgeGroup3";
    std::string consent = "DenyAll";  // a ConsentInteraction
    bool allowsTargetedAds = false;
    MEMBERS(UnattendedAnswers, age, consent, allowsTargetedAds)

    AgeGroup Age() const { return EnumFromText<AgeGroup>(age).value_or(AgeGroup::AgeGroup3); }
    ConsentInteraction Consent() const {
        return EnumFromText<ConsentInteraction>(consent).value_or(ConsentInteraction::DenyAll);
    }

    static UnattendedAnswers& Current();
    /// Whether a question that was asked at that real time has waited long enough to be answered.
    static bool AreDue(double askedAt);
};

}  // namespace gridlane
