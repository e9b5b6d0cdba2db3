// Written by CMake.
#include "tests/qel/battle/view/guide/LessonTest.cpp"
#include "tests/qel/battle/view/guide/PrologueTest.cpp"
#include "tests/qel/battle/view/guide/StageGuideTest.cpp"
