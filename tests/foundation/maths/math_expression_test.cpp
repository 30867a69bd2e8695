/*
 * Checks that an operator character selects the matching calculation, and that a range is mapped
 * onto another without clamping.
 */
#include "spare/foundation/math_expression.h"

namespace gridlane {
namespace {

TEST(MathExpression, FollowsItsOperatorCharacter) {
    struct Case {
        char mathOp;
        float result;
    };
    // The backslash divides just like the slash: 6 / 3 = 2.
    for (const Case& c : {Case{'+', 9}, Case{'-', 3}, Case{'*', 18}, Case{'/', 2}, Case{'\\', 2}}) {
        EXPECT_TRUE(MathUtil::IsElementaryMathOperator(c.mathOp));
        EXPECT_EQ(LinqMathExpressionFactory::Construct<float>(c.mathOp)->Evaluate(6, 3), c.result) << c.mathOp;
    }
    for (char other : {'%', '\0', '5'}) {
        EXPECT_FALSE(MathUtil::IsElementaryMathOperator(other));
        // Other characters yield null, so test the result before evaluating it.
        EXPECT_EQ(LinqMathExpressionFactory::Construct<float>(other), nullptr);
    }
    // 15 lies 1.5 ranges above 0, hence 100 + 1.5 * 100.
    EXPECT_EQ(MathUtil::Remap(15, 0, 10, 100, 200), 250);
}

}  // namespace
}  // namespace gridlane
