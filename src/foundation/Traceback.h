#pragma once

#include <string>

// Where the last exception was thrown, the innermost place first: "src/qel/x/Y.cpp:12 Y::onClick()", a line
// each, up to the call of `trycall`. Empty when this build can't tell.
std::string describeLastThrow();
