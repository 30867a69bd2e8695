/*
 * Checks that a component registered with a condition is found by class or interface, and
 * injected, only while that condition holds.
 */
#include "contracts/game/module_table.h"

#include "engine/program/test_frame.h"

namespace gridlane {
namespace {

class IGate {
public:
    virtual ~IGate() = default;
    virtual std::string Keeper() const = 0;
};

class GateManager : public Component, public IGate {
    DESCRIBE(GateManager, Component)
public:
    std::string Keeper() const override { return "manager"; }
};
DESCRIBED(GateManager)

bool s_gatesAreOn = true;
// The condition reads the flag at each call, so a test can switch the part off after registration.
// The flag outlives a test, which therefore has to set it back to true.
const bool s_registered = ModuleTable::Register<GateManager>([] { return s_gatesAreOn; });

class Visitor : public Object {
    DESCRIBE(Visitor, Object, gates)
public:
    Use<GateManager> gates;
};
DESCRIBED(Visitor)

class ModuleTableTest : public testing::Test, protected TestFrame {
protected:
    ModuleTableTest() { table.Create(SceneObject::CreateInactive("GameObjects")); }
    ModuleTable table;
};

TEST_F(ModuleTableTest, APartIsFoundByItsClassAndItsInterfacesUnlessItIsOff) {
    EXPECT_EQ(table.Find<IGate>()->Keeper(), "manager");
    EXPECT_EQ(table.Find<GateManager>()->Owner().Path(), "GameObjects/GateManager");
    s_gatesAreOn = false;
    EXPECT_FALSE(table.Find<IGate>());
    EXPECT_FALSE(table.Find<GateManager>());
    s_gatesAreOn = true;
}

TEST_F(ModuleTableTest, WhatIsMissingIsInjectedAsNone) {
    LightDependencyInjector injector;
    Visitor visitor;
    table.Bind(injector);
    injector.Inject(visitor);
    EXPECT_EQ(visitor.gates->Keeper(), "manager");
    EXPECT_EQ(injector.GetInstance<IGate>()->Keeper(), "manager");

    // Binding the same injector again has to replace what the first round left: visitor.gates
    // still points to the manager here and must become empty.
    s_gatesAreOn = false;
    table.Bind(injector);
    injector.Inject(visitor);
    EXPECT_FALSE(visitor.gates);
    EXPECT_FALSE(injector.GetInstance<IGate>());
    s_gatesAreOn = true;

    // The inner injector is built on top of the other one, and Visitor was bound in neither.
    EXPECT_FALSE(LightDependencyInjector(&injector).GetInstance<Visitor>()) << "nobody brings one";
}

}  // namespace
}  // namespace gridlane
