// Written by CMake.
#include "src/qel/battle/view/BattleDelegate.cpp"
#include "src/qel/battle/view/BattleMainMediator.cpp"
#include "src/qel/battle/view/BattleModule.cpp"
#include "src/qel/battle/view/BattlePauseMediator.cpp"
#include "src/qel/battle/view/BattleSceneData.cpp"
#include "src/qel/battle/view/BattleSceneMediator.cpp"
#include "src/qel/battle/view/BattleTexts.cpp"
#include "src/qel/battle/view/BattleViewContext.cpp"
