// Written by CMake.
#include "src/qel/battle/view/combo/ComboEffectWidget.cpp"
#include "src/qel/battle/view/combo/ComboProgressBar.cpp"
#include "src/qel/battle/view/combo/ComboWords.cpp"
