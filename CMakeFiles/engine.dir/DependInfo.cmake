
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/engine.cpp" "CMakeFiles/engine.dir/units/src/engine.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/anim.cpp" "CMakeFiles/engine.dir/units/src/engine/anim.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/anim.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/anim.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/anim.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/drawing.cpp" "CMakeFiles/engine.dir/units/src/engine/drawing.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/drawing.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/drawing.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/drawing.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/drawing/shapes.cpp" "CMakeFiles/engine.dir/units/src/engine/drawing/shapes.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/drawing/shapes.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/drawing/shapes.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/drawing/shapes.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/files.cpp" "CMakeFiles/engine.dir/units/src/engine/files.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/files.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/files.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/files.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/net.cpp" "CMakeFiles/engine.dir/units/src/engine/net.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/net.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/net.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/net.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/nodes.cpp" "CMakeFiles/engine.dir/units/src/engine/nodes.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/nodes.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/nodes.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/nodes.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/sound.cpp" "CMakeFiles/engine.dir/units/src/engine/sound.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/sound.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/sound.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/sound.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/stage.cpp" "CMakeFiles/engine.dir/units/src/engine/stage.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/stage.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/stage.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/stage.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/stage/display.cpp" "CMakeFiles/engine.dir/units/src/engine/stage/display.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/stage/display.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/stage/display.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/stage/display.cpp.o.d"
  "/work/trees/read-zh/units/src/engine/widgets.cpp" "CMakeFiles/engine.dir/units/src/engine/widgets.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/widgets.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/engine.dir/units/src/engine/widgets.cpp.o" "gcc" "CMakeFiles/engine.dir/units/src/engine/widgets.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
