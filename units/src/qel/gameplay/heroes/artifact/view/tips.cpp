// Written by CMake.
#include "src/qel/gameplay/heroes/artifact/view/tips/ArtifactPointInfoTipMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/tips/ArtifactRewardTipMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/tips/GetArtifactItemTipMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/tips/UpArtifactResultMediator.cpp"
#include "src/qel/gameplay/heroes/artifact/view/tips/UpArtifactSorvaneTipMediator.cpp"
