// A designer's correction of a curve factor, written as a text: "-0.5", "*1.1", "0.2".
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "spare/foundation/math_expression.h"

namespace gridlane {

struct CurveModifierData {
    float Value = 0;
    char MathOp = '+';

    std::string ToString() const;
};

/// Empty for an empty text. A number without an operator is added; a text that can't be read counts as 0.
std::optional<CurveModifierData> CreateCurveModifierData(std::string_view text);
/// Null when there is no correction.
std::unique_ptr<IMathExpression<float>> TryCreateModifierExpression(const std::optional<CurveModifierData>& data);

}  // namespace gridlane
