// Where the program is, and where exceptions were thrown.
#pragma once

#include <string>
#include <vector>

namespace engine {

/// The calls that led to the throw of the exception being handled, one a line, the innermost first. Empty when too many
/// others were thrown since.
std::string StackOfCurrentException();
/// To name the calls, a program must read its own debug information: once that takes a third of a second, and 100 MB
/// that it never gives back. From now on, stacks are a command that names them. For a program that others wait for.
void LeaveStacksUnnamed();

struct StackLine {
    std::string function;  // "gridlane::ShopScreen::Open"
    std::string place;     // "ui/shop_screen.cpp:31"
};
/// The calls that led to this one, the innermost first.
std::vector<StackLine> CurrentStack();

}  // namespace engine
