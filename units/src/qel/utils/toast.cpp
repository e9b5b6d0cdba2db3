// Written by CMake.
#include "src/qel/utils/toast/BaseToast.cpp"
#include "src/qel/utils/toast/GamePlayToastManager.cpp"
#include "src/qel/utils/toast/ToastCenter.cpp"
#include "src/qel/utils/toast/ToastEvent.cpp"
