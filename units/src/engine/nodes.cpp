// Written by CMake.
#include "src/engine/nodes/Actions.cpp"
#include "src/engine/nodes/Gif.cpp"
#include "src/engine/nodes/Image.cpp"
#include "src/engine/nodes/Node.cpp"
#include "src/engine/nodes/RichText.cpp"
#include "src/engine/nodes/Text.cpp"
#include "src/engine/nodes/TouchLayer.cpp"
#include "src/engine/nodes/Video.cpp"
