/*
 * Builds the tree of a query by recursive descent. ParseAlternatives splits at OR, ParseConjuncts
 * at AND, and ParseOperand reads a term or goes back to ParseAlternatives for a group, so AND
 * binds tighter than OR. They share one span that shrinks from the front, and rely on the
 * terminator at its end to keep it from running empty. A null node means failure and is passed up
 * unchanged, so one bad term discards the whole tree.
 */
#include "cards/query/card_filtering_parser.h"

#include <fmt/format.h>

#include "contracts/cards/i_car_wishlist_service.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

namespace {

using enum TokenType;
using Tokens = std::span<const CardFilteringToken>;

// Needs at least one token in `rest`. Don't use it to take the terminator, because later calls
// still look at the front.
bool Take(Tokens& rest, TokenType type) {
    bool isNext = rest.front().Type == type;
    rest = rest.subspan(isNext ? 1 : 0);
    return isNext;
}

bool EndsTerm(const CardFilteringToken& token) {
    return token.Type == AND || token.Type == OR || token.Type == OPEN_PARENTHESIS || token.Type == CLOSE_PARENTHESIS ||
           token.Type == SEQUENCE_TERMINATOR;
}

/// Parses operands with an operator between them. A single operand is returned as it is.
template <class Operation>
CardFilteringNode ParseJoined(Tokens& rest, TokenType joint, const auto& parseOperand) {
    std::vector<CardFilteringNode> operands;
    do {
        // An operator with nothing after it fails here: in "A&" the second operand has no tokens
        // and comes back null.
        operands.push_back(parseOperand());
        if (!operands.back()) {
            return nullptr;
        }
    } while (Take(rest, joint));
    // "A|B|C" becomes one node with three operands, not a nest of pairs.
    return operands.size() == 1 ? std::move(operands.front()) : std::make_unique<Operation>(std::move(operands));
}

/// Reads what stands between two quotation marks. A value is either a list or a range: the first separator decides.
void ReadQuoted(Tokens quoted, CardFilteringTerm& term) {
    // Text before the first sign is the keyword, text after it the value.
    bool isValue = !term.comparison.empty();
    std::string& text = isValue ? term.value : term.keyword;
    std::optional<TokenType> separator;
    for (const CardFilteringToken& token : quoted) {
        if (isValue && !separator && (token.Type == COMMA || token.Type == RANGE)) {
            separator = token.Type;
        }
        // While no separator is set, the comparison with the empty optional is false, so a keyword
        // never keeps a comma or hyphen. In the value "1,2-3" the comma decides and the hyphen is
        // dropped, which leaves "1,23".
        if (token.Type == STRING || token.Type == separator) {
            text += token.Value;
        }
    }
}

}  // namespace

std::optional<CardFilteringTerm> ReadTerm(Tokens tokens, const CardFilteringSyntaxRuleList& rules) {
    CardFilteringTerm term;
    for (auto token = tokens.begin(); token != tokens.end(); ++token) {
        auto next = token + 1;
        // A token without a rule, such as a space between the parts, is skipped. So is a sign with
        // nothing after it, which is how "year"= ends up without a comparison and gives nothing.
        if (!rules.Allows(token->Type, next == tokens.end() ? SEQUENCE_TERMINATOR : next->Type)) {
            continue;
        }
        if (token->Type == EQUALS || token->Type == LESS_THAN || token->Type == GREATER_THAN) {
            // Signs arrive one at a time: "<" and then "=" make "<=".
            term.comparison += token->Value;
        } else if (token->Type == QUOTATION_MARK) {
            // Jumps to the closing mark, and the loop then steps past it, so signs inside a quoted
            // text are not taken for a comparison.
            token = std::ranges::find(next, tokens.end(), QUOTATION_MARK, &CardFilteringToken::Type);
            if (token == tokens.end()) {
                return std::nullopt;
            }
            ReadQuoted({next, token}, term);
        }
    }
    return term.comparison.empty() ? std::nullopt : std::optional(term);
}

CardFilteringParser::CardFilteringParser(CardFilteringSyntaxRuleList syntaxRuleList)
    : m_syntaxRuleList(std::move(syntaxRuleList)) {}

ProcessorResultHandler CardFilteringParser::ProcessData(const CardFilteringTokens& tokens) {
    if (tokens.empty()) {
        return {ProcessingResult::FAIL_INPUT_DATA_NULL, "Inputdata is null. Cannot continue."};
    }
    // A failed parse replaces the previous tree with null.
    m_outputData = Parse(tokens);
    if (!m_outputData) {
        return {ProcessingResult::FAIL_ILLEGAL_TOKENS, "The query can't be read."};
    }
    return {};
}

CardFilteringTree CardFilteringParser::Parse(Tokens tokens) const {
    // Equal counts don't prove the right order: ")(" passes this check and is refused later, in
    // ParseOperand.
    auto opened = std::ranges::count(tokens, OPEN_PARENTHESIS, &CardFilteringToken::Type);
    auto closed = std::ranges::count(tokens, CLOSE_PARENTHESIS, &CardFilteringToken::Type);
    if (opened != closed) {
        Log::Warning(fmt::format(
            "[CardFilteringParser]::CardFilteringInputData - Open and Closed Parenthesis quantity don't match! "
            "Open count = {0}, Closed count = {1}.",
            opened, closed));
        return nullptr;
    }
    CardFilteringNode root = ParseAlternatives(tokens, 0);
    // By now `tokens` holds only what was not read. In "A)(B" the counts match, but parsing stops
    // at ")", so the query is refused.
    return !root || tokens.front().Type == SEQUENCE_TERMINATOR ? std::move(root) : RefuseParentheses();
}

CardFilteringNode CardFilteringParser::ParseAlternatives(Tokens& rest, int depth) const {
    return ParseJoined<CardFilteringNodeOperationOR>(rest, OR, [&] { return ParseConjuncts(rest, depth); });
}

CardFilteringNode CardFilteringParser::ParseConjuncts(Tokens& rest, int depth) const {
    return ParseJoined<CardFilteringNodeOperationAND>(rest, AND, [&] { return ParseOperand(rest, depth); });
}

CardFilteringNode CardFilteringParser::ParseOperand(Tokens& rest, int depth) const {
    if (Take(rest, OPEN_PARENTHESIS)) {
        // The outermost group is opened at depth 0, so 200 levels are accepted and the next one is
        // refused.
        CardFilteringNode group = depth < kMaxQueryDepth ? ParseAlternatives(rest, depth + 1) : RefuseParentheses();
        // "((A)(B))" fails here: after "(A)" comes another opening parenthesis where the outer
        // group needs an operator or its end.
        return !group || Take(rest, CLOSE_PARENTHESIS) ? std::move(group) : RefuseParentheses();
    }
    Tokens tokens(rest.begin(), std::ranges::find_if(rest, EndsTerm));
    rest = rest.subspan(tokens.size());
    // A term needs an operator before a group, so "A(B)" is refused.
    if (rest.front().Type == OPEN_PARENTHESIS) {
        return RefuseParentheses();
    }
    std::optional<CardFilteringTerm> term = ReadTerm(tokens, m_syntaxRuleList);
    return term ? CreateCommand(*term, m_wishlistService.Get()) : nullptr;
}

// Returns null so that a refusal fits into the conditional expressions above. Terms that can't be
// read give null without this message.
CardFilteringNode CardFilteringParser::RefuseParentheses() const {
    DebugUtils::LogError(this,
                         "[CardFilteringParser]::CreateCardFilteringTreeNodes - Something went wrong while creating "
                         "the command tree! Check the query for inconsistencies.",
                         "CreateCardFilteringTreeNodes");
    return nullptr;
}

}  // namespace gridlane
