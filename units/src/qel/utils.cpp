// Written by CMake.
#include "src/qel/utils/KeyBoardResponder.cpp"
#include "src/qel/utils/SafeArea.cpp"
#include "src/qel/utils/ShortNumber.cpp"
#include "src/qel/utils/SmallTexts.cpp"
#include "src/qel/utils/TouchEffectWidget.cpp"
#include "src/qel/utils/WaitingView.cpp"
#include "src/qel/utils/WebPictures.cpp"
#include "src/qel/utils/qelAudio.cpp"
