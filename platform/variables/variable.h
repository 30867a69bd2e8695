// Single values that many screens show and one service writes, such as the player's level. They all hold the same
// asset. Nobody is notified of a change.
#pragma once

#include "contracts/player/currency_type.h"
#include "engine/core/describe.h"

namespace gridlane {

class Variable : public Object {
    DESCRIBE(Variable, Object)
protected:
    Variable() = default;
};

template <class T>
class GenericVariable : public Variable {
public:
    const T& Value() const { return m_value; }
    void SetValue(const T& newValue) { m_value = newValue; }
    /// Takes over another variable's value. Without another variable the value stays as it is.
    void SetValue(const Ref<GenericVariable>& other) {
        if (other) {
            m_value = other->m_value;
        }
    }

protected:
    T m_value{};
};

class BoolVariable : public GenericVariable<bool> {
    DESCRIBE(BoolVariable, Variable, m_value)
};
class IntVariable : public GenericVariable<int> {
    DESCRIBE(IntVariable, Variable, m_value)
};
class FloatVariable : public GenericVariable<float> {
    DESCRIBE(FloatVariable, Variable, m_value)
};

/// One of the player's balances.
class CurrencyVariable final : public GenericVariable<int> {
    DESCRIBE(CurrencyVariable, Variable, m_value, currencyType)
public:
    CurrencyType currencyType = CurrencyType::Free;
};

}  // namespace gridlane
