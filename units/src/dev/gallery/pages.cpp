// Written by CMake.
#include "src/dev/gallery/pages/DrawingPages.cpp"
#include "src/dev/gallery/pages/FeedbackPages.cpp"
#include "src/dev/gallery/pages/IconPages.cpp"
#include "src/dev/gallery/pages/SharedPages.cpp"
#include "src/dev/gallery/pages/ToolkitPages.cpp"
