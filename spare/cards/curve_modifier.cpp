/*
 * Splits a text into an operator and a number, joins them again, and builds a math expression for
 * the operator.
 */
#include "spare/cards/curve_modifier.h"

#include "foundation/text/type_converter_utils.h"

namespace gridlane {

std::string CurveModifierData::ToString() const {
    return fmt::format("{}{}", MathOp, Value);
}

std::optional<CurveModifierData> CreateCurveModifierData(std::string_view text) {
    if (text.empty()) {
        return std::nullopt;
    }
    CurveModifierData data;
    // Takes one character at most: "*1.1" gives '*' and 1.1, while "0.2" keeps the default '+'.
    if (MathUtil::IsElementaryMathOperator(text.front())) {
        data.MathOp = text.front();
        text.remove_prefix(1);
    }
    data.Value = TypeConverterUtils::StringToFloat(text, 0);
    return data;
}

std::unique_ptr<IMathExpression<float>> TryCreateModifierExpression(const std::optional<CurveModifierData>& data) {
    return data ? LinqMathExpressionFactory::Construct<float>(data->MathOp) : nullptr;
}

}  // namespace gridlane
