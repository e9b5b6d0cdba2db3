// Written by CMake.
#include "src/qel/gameplay/contests/wof/view/component/army/WOFArmyInfoItemWidget.cpp"
#include "src/qel/gameplay/contests/wof/view/component/army/WOFArmyInfoWidget.cpp"
#include "src/qel/gameplay/contests/wof/view/component/army/WOFStartOffArmyInfWidget.cpp"
#include "src/qel/gameplay/contests/wof/view/component/army/WOFStartOffPointSelectWidget.cpp"
#include "src/qel/gameplay/contests/wof/view/component/army/WOFStartOffSelectWidget.cpp"
