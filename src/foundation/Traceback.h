#pragma once

#include <string>

// Returns where the last exception was thrown, a line for each place, the innermost first: "qel+0x1234 Y::onClick()".
// The list ends at the call of `trycall`. Returns "" if this build can't tell.
std::string describeLastThrow();

// Sets whether places are named by the line of the source, "src/qel/x/Y.cpp:12". For tests and developers: the first
// use takes half a second and 100 MB, which are kept.
void describeThrowsByLine(bool byLine);
