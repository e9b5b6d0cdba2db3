#pragma once

#include <string>

// Where the last exception was thrown, the innermost place first: "qel+0x1234 Y::onClick()", a line each, up to the
// call of `trycall`. Empty when this build can't tell.
std::string describeLastThrow();

// Whether places are lines of the source, "src/qel/x/Y.cpp:12". For tests and developers: the first one takes half a
// second, and 100 MB for good.
void describeThrowsByLine(bool byLine);
