// Written by CMake.
#include "src/engine/drawing/shapes/Outline.cpp"
#include "src/engine/drawing/shapes/Paint.cpp"
#include "src/engine/drawing/shapes/ShapeFiller.cpp"
#include "src/engine/drawing/shapes/Stroke.cpp"
#include "src/engine/drawing/shapes/SvgNotation.cpp"
#include "src/engine/drawing/shapes/SvgPainter.cpp"
