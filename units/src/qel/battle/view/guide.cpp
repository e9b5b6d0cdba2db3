// Written by CMake.
#include "src/qel/battle/view/guide/BattleGuideWidget.cpp"
#include "src/qel/battle/view/guide/GuideOverlay.cpp"
#include "src/qel/battle/view/guide/GuideTLInterpreter.cpp"
#include "src/qel/battle/view/guide/Prologue.cpp"
#include "src/qel/battle/view/guide/SoundPopup.cpp"
#include "src/qel/battle/view/guide/StageGuide.cpp"
#include "src/qel/battle/view/guide/StageGuides.cpp"
