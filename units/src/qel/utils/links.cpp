// Written by CMake.
#include "src/qel/utils/links/LinkResponder.cpp"
#include "src/qel/utils/links/UrlEntryManage.cpp"
#include "src/qel/utils/links/ViewAreaEntry.cpp"
