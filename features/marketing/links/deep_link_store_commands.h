// Links into the store: to a pack, a tab or a group of offers.
#pragma once

#include "engine/core/guid.h"
#include "features/marketing/links/deep_links_manager.h"
#include "foundation/commands/command.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UICardPackGrid;

/// The command first checks whether its target exists, and opens the store in the next step.
class DeepLinkStoreCommand : public Object, public CommandOf<DeepLinksManager> {
public:
    explicit DeepLinkStoreCommand(const GUID& id) : m_id(id) {}

    ExecuteResult Execute(DeepLinksManager* manager) override;
    void Cancel(DeepLinksManager*) override { m_state = State::CANCEL; }

protected:
    virtual bool IsKnown() const { return m_id.IsValid(); }
    virtual void OpenStore() = 0;

    GUID m_id;

private:
    enum class State { START, SWITCH_TO_SCREEN, CANCEL };

    State m_state = State::START;
};

/// The older store gets this command as its parameter, and asks it which pack to scroll to.
class DeepLinkPackQueryCommand : public DeepLinkStoreCommand, public IUIElementController<UICardPackGrid> {
public:
    using DeepLinkStoreCommand::DeepLinkStoreCommand;
    void RefreshUI(UICardPackGrid& grid) override;

private:
    bool IsKnown() const override;
    void OpenStore() override;
};

class DeepLinkStoreTabQueryCommand : public DeepLinkStoreCommand {
public:
    using DeepLinkStoreCommand::DeepLinkStoreCommand;

private:
    void OpenStore() override;
};

class DeepLinkStoreSubcategoryQueryCommand : public DeepLinkStoreCommand {
public:
    using DeepLinkStoreCommand::DeepLinkStoreCommand;

private:
    void OpenStore() override;
};

}  // namespace gridlane
