/*
 * Runs the consent questions before the game starts. The component creates the consent manager,
 * and in its first frame starts a routine that chooses the strategies for region and age, passes
 * them on in one configuration and waits for the manager's flow. The game object is activated from
 * that flow's completion callback, so nothing else here starts the game. Deleting the saved game
 * resets the manager.
 */
#include "features/consent/consent_flow.h"

#include "contracts/game/game_event_code.h"
#include "features/consent/consent_manager.h"
#include "features/consent/local_consent_platform.h"
#include "foundation/events/event_router.h"
#include "network/corvex_backend.h"
#include "network/server_addresses.h"
#include "platform/corvex_core.h"

namespace gridlane {

DESCRIBED(ConsentFlow)

void ConsentFlow::OnCreated() {
    ConsentManager::Create();
    Owner().KeepAcrossLoads();
    m_saveGameDeletedSubscription =
        EventRouter::Global().Subscribe(this, {GameEventCode::SaveGameDeleted}, &ConsentFlow::Reset);
}

void ConsentFlow::OnFirstFrame() {
    StartRoutine(Ask());
}

Routine ConsentFlow::Ask() {
    std::shared_ptr<IRegionRestrictions> restrictions = std::make_shared<DefaultRestrictionsStrategy>();
    if (m_applyRegionRestrictions) {
        restrictions = std::make_shared<RegionRestrictedStrategy>(
            m_adServices.empty() ? ServerAddresses::Of(CorvexBackend::CurrentHostType()) : m_adServices);
    }
    bool mustHaveCmp = false;
    // The callback writes to a local of this routine, which stays valid because the routine waits
    // here until the fetch has ended.
    AWAIT(restrictions->FetchMustHaveCmp([&mustHaveCmp](bool must) { mustHaveCmp = must; }));

    ConsentFlowConfiguration configuration{
        .AgeGate = std::make_shared<NoAgeGateStrategy>(),
        .Age = std::make_shared<AgeLocalStorageStrategy>(),
        .RegionRestrictions = restrictions,
        .MustHaveCmp = mustHaveCmp,
        .ConsentPlatform = std::make_shared<LocalConsentPlatform>(DataProcessors()),
        .DataProcessors = DataProcessors(),
        .AdTracking = m_appTracking,
    };
    // Otherwise NoAgeGateStrategy stays in place, and by that type the manager later recognises
    // that the age wasn't asked.
    if (restrictions->MustHaveAgeGate()) {
        configuration.AgeGate = m_ageGateObject->Find<IAgeGate>().Get();
    }
    // Swaps the storage of the age, not the gate, so a region without an age gate still runs with
    // NoAgeGateStrategy.
    if (m_alwaysDisplayAgeGate) {
        configuration.Age = std::make_shared<AgeGateAlwaysStrategy>();
    }
    Ref<ConsentManager> manager = ConsentManager::Get();
    manager->Initialize(std::move(configuration));
    AWAIT(manager->StartConsentFlow([this] {
        CorvexCore::Log("Consent Flow Done. Continuing on to the game.");
        m_main->SetActive(true);
    }));
}

void ConsentFlow::Reset() {
    ConsentManager::Get()->Reset();
}

}  // namespace gridlane
