/*
 * Checks how an injector fills the Use members of an object. Services are bound to the interface
 * type under which they are asked for; Inject then goes through the members named in DESCRIBE,
 * those of base classes included, and looks each type up in the injector and after that in its
 * parent. PostBindings does the same for the bound services themselves, so it has to come after
 * the bindings.
 */
#include "foundation/dependency_injector.h"

#include "engine/program/test_frame.h"
#include "spare/foundation/dependency_injection_utils.h"

namespace gridlane {
namespace {

class IStore : public IInjectable {};
class IGarage : public IInjectable {};

class Store : public Object, public IStore {
    DESCRIBE(Store, Object, garage)
public:
    Use<IGarage> garage;
};
DESCRIBED(Store)

class Garage : public Object, public IGarage {};

class Screen : public Object {
    DESCRIBE(Screen, Object, injector)
public:
    Use<IDependencyInjector> injector;
};
DESCRIBED(Screen)

class ShopScreen : public Screen {
    // The order counts for the test of a missing service: `store` is filled before `garage` fails,
    // and `again` would come after it. `title` is no service and must be left alone.
    DESCRIBE(ShopScreen, Screen, title, store, garage, again)
public:
    std::string title = "Shop";
    Use<IStore> store;
    Use<IGarage> garage;
    Use<IStore> again;
};
DESCRIBED(ShopScreen)

TEST(DependencyInjector, LooksInTheChildFirstThenInItsParent) {
    LightDependencyInjector parent;
    // The child keeps a pointer to its parent, which is declared first and so is destroyed last.
    LightDependencyInjector child(&parent);
    auto parentsStore = std::make_shared<Store>(), childsStore = std::make_shared<Store>();
    auto garage = std::make_shared<Garage>();
    parent.Bind<IStore>(parentsStore);
    parent.Bind<IGarage>(garage);
    child.Bind<IStore>(std::make_shared<Store>());
    // The second binding of a type replaces the first.
    child.Bind<IStore>(childsStore);

    ShopScreen screen;
    child.Inject(screen);
    EXPECT_EQ(screen.store.Get(), childsStore.get());
    EXPECT_EQ(screen.garage.Get(), garage.get());
    // Nobody bound the injector. It offers itself, and it is the child that was asked, not the
    // parent.
    EXPECT_EQ(screen.injector.Get(), &child);
    EXPECT_EQ(screen.title, "Shop");
    EXPECT_EQ(parent.GetInstance<IStore>().Get(), parentsStore.get());
}

TEST(DependencyInjector, StopsAtTheFirstServiceThatNobodyBound) {
    LightDependencyInjector injector;
    auto store = std::make_shared<Store>();
    injector.Bind<IStore>(store);
    injector.Bind<Garage>(std::make_shared<Garage>());  // not under the type that the screen asks for
    ShopScreen screen;
    try {
        injector.Inject(screen);
        FAIL();
    } catch (const InjectorException& error) {
        EXPECT_EQ(std::string(error.what()), "Could not get " + TypeName(typeid(IGarage)) + " from injector");
    }
    EXPECT_EQ(screen.store.Get(), store.get());
    // The exception ended the injection before this member, although its service is bound.
    EXPECT_FALSE(screen.again);

    // A null binding still counts as bound. `garage` stays empty without an error, and the
    // injection goes on to `again`.
    injector.Bind<IGarage>(nullptr);
    injector.Inject(screen);
    EXPECT_FALSE(screen.garage);
    EXPECT_TRUE(screen.again);
}

TEST(DependencyInjector, GivesBoundServicesTheirOwn) {
    LightDependencyInjector injector;
    auto store = std::make_shared<Store>();
    auto garage = std::make_shared<Garage>();
    injector.Bind<IStore>(store);
    injector.Bind<IGarage>(garage);
    injector.PostBindings();
    // The store was bound before the garage, yet it gets it, because members are filled only in
    // PostBindings.
    EXPECT_EQ(store->garage.Get(), garage.get());
}

class ShopButton : public Component {
    DESCRIBE(ShopButton, Component, store)
public:
    Use<IStore> store;
};
DESCRIBED(ShopButton)

TEST(DependencyInjectionUtils, ReachesInactiveObjects) {
    TestFrame frame;
    SceneObject& shop = SceneObject::Create("Shop");
    // The button sits on an inactive child, while the injection below starts at its parent.
    ShopButton& button = SceneObject::CreateInactive("Buy", &shop).AddComponent<ShopButton>();
    LightDependencyInjector injector;
    auto store = std::make_shared<Store>();
    injector.Bind<IStore>(store);
    DependencyInjectionUtils::InjectDependencies(injector, shop);
    EXPECT_EQ(button.store.Get(), store.get());
}

}  // namespace
}  // namespace gridlane
