file(REMOVE_RECURSE
  "CMakeFiles/engine.dir/units/src/engine.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/anim.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/anim.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/drawing.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/drawing.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/drawing/shapes.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/drawing/shapes.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/files.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/files.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/net.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/net.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/nodes.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/nodes.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/sound.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/sound.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/stage.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/stage.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/stage/display.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/stage/display.cpp.o.d"
  "CMakeFiles/engine.dir/units/src/engine/widgets.cpp.o"
  "CMakeFiles/engine.dir/units/src/engine/widgets.cpp.o.d"
  "libengine.a"
  "libengine.pdb"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/engine.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
