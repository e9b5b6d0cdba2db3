// Written by CMake.
#include "src/engine/anim/Clip.cpp"
#include "src/engine/anim/ClipLibrary.cpp"
#include "src/engine/anim/FramePlayer.cpp"
#include "src/engine/anim/ModelLook.cpp"
#include "src/engine/anim/MotionGroup.cpp"
#include "src/engine/anim/Skeleton.cpp"
#include "src/engine/anim/SkeletonData.cpp"
#include "src/engine/anim/Track.cpp"
