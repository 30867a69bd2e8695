// Calculations that are chosen by an operator character in authored data.
#pragma once

#include <functional>
#include <memory>
#include <string_view>

namespace gridlane {

template <class T>
class IMathExpression {
public:
    virtual ~IMathExpression() = default;
    virtual T Evaluate(T lhs, T rhs) const = 0;
};

template <class T, class Operation>
class LinqMathExpression final : public IMathExpression<T> {
public:
    T Evaluate(T lhs, T rhs) const override { return Operation()(lhs, rhs); }
};
template <class T>
using AddLinqMathExpression = LinqMathExpression<T, std::plus<T>>;
template <class T>
using SubtractLinqMathExpression = LinqMathExpression<T, std::minus<T>>;
template <class T>
using MultiplyLinqMathExpression = LinqMathExpression<T, std::multiplies<T>>;
template <class T>
using DivideLinqMathExpression = LinqMathExpression<T, std::divides<T>>;

struct LinqMathExpressionFactory {
    /// The calculation for an operator; null for a character that is none.
    template <class T>
    static std::unique_ptr<IMathExpression<T>> Construct(char mathOp) {
        switch (mathOp) {
            case '+':
                return std::make_unique<AddLinqMathExpression<T>>();
            case '-':
                return std::make_unique<SubtractLinqMathExpression<T>>();
            case '*':
                return std::make_unique<MultiplyLinqMathExpression<T>>();
            case '/':
            case '\\':
                return std::make_unique<DivideLinqMathExpression<T>>();
            default:
                return nullptr;
        }
    }
};

struct MathUtil {
    static constexpr bool IsElementaryMathOperator(char mathOp) {
        return std::string_view("*+-/\\").find(mathOp) != std::string_view::npos;
    }
    /// Maps a value from one range to another, also beyond their ends.
    static constexpr float Remap(float value, float min1, float max1, float min2, float max2) {
        return (value - min1) * (max2 - min2) / (max1 - min1) + min2;
    }
};

}  // namespace gridlane
