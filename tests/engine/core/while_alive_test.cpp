/*
 * Checks that callbacks bound to an owner fall silent once it is gone, and that a running call
 * keeps it alive.
 */
#include "engine/core/while_alive.h"

namespace engine {
namespace {

struct Till : Object {
    explicit Till(int& total) : sum(total) {}
    void Add(int amount) { sum += amount; }
    void AddOne() { ++sum; }
    int& sum;
};

TEST(WhileAlive, CallsUntilTheOwnerIsGoneAndHoldsItDuringACall) {
    int sum = 0;
    auto till = std::make_shared<Till>(sum);
    Ref<Till> watched = till;
    // The first round adds 10, 1 and 100. The third callback drops the last outside pointer and
    // still reaches the object; the second round adds nothing.
    const std::function<void(int)> callbacks[] = {
        WhileAlive(till.get(), &Till::Add), WhileAlive(till.get(), &Till::AddOne), WhileAlive(till.get(), [&](int) {
            till = nullptr;
            watched->Add(100);
        })};
    for (int round = 0; round < 2; ++round) {
        for (const auto& callback : callbacks) {
            callback(10);
        }
    }
    EXPECT_EQ(sum, 111);
    EXPECT_FALSE(watched);
}

}  // namespace
}  // namespace engine
