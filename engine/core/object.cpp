/*
 * Gives each watched object a numbered slot in a growing table of generations. The first watch of
 * an object takes a slot and the object's destructor gives it back with a raised count, which
 * empties all watches that noted the earlier one. Nothing here locks.
 */
#include "engine/core/object.h"

#include <cstdlib>
#include <vector>

#include "engine/core/describe.h"

namespace engine {

namespace {

uint32_t s_firstGenerations[1] = {0};
uint32_t s_capacity = 1;
// Slot 0 is never handed out, because it marks objects that nobody watches.
uint32_t s_used = 1;

/// Never destroyed: objects with static storage end after it would.
std::vector<uint32_t>& FreeSlots() {
    static auto* slots = new std::vector<uint32_t>;
    return *slots;
}

}  // namespace

uint32_t* Watch::s_generations = s_firstGenerations;

uint32_t Watch::Reserve(const Object& object) {
    if (!FreeSlots().empty()) {
        object.m_watchSlot = FreeSlots().back();
        FreeSlots().pop_back();
        return object.m_watchSlot;
    }
    if (s_used == s_capacity) {
        uint32_t capacity = s_capacity < 1024 ? 1024 : s_capacity * 2;
        auto* grown = static_cast<uint32_t*>(std::calloc(capacity, sizeof(uint32_t)));
        if (!grown) {
            throw std::bad_alloc();
        }
        // The rest of the new table is zero from calloc, so fresh slots start at generation 0.
        std::copy_n(s_generations, s_used, grown);
        if (s_generations != s_firstGenerations) {
            std::free(s_generations);
        }
        s_generations = grown;
        s_capacity = capacity;
    }
    object.m_watchSlot = s_used++;
    return object.m_watchSlot;
}

void Watch::End(const Object& object) {
    if (object.m_watchSlot == 0) {
        return;
    }
    // A watch that noted slot 5 at generation 0 now finds 1 there and is empty. It stays so when
    // another object takes slot 5, whose watches note 1.
    ++s_generations[object.m_watchSlot];
    FreeSlots().push_back(object.m_watchSlot);
    object.m_watchSlot = 0;
}

Object::~Object() {
    Watch::End(*this);
}

void ThrowEmptyReference(const std::type_info& target) {
    throw EmptyReference("A reference to " + TypeName(target) + " is empty");
}

}  // namespace engine
