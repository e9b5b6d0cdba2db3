
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/story.cpp" "CMakeFiles/story.dir/units/src/story.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/story.dir/units/src/story.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story.cpp.o.d"
  "/work/trees/read-zh/units/src/story/boxes.cpp" "CMakeFiles/story.dir/units/src/story/boxes.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/boxes.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/story.dir/units/src/story/boxes.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/boxes.cpp.o.d"
  "/work/trees/read-zh/units/src/story/guide.cpp" "CMakeFiles/story.dir/units/src/story/guide.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/guide.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/story.dir/units/src/story/guide.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/guide.cpp.o.d"
  "/work/trees/read-zh/units/src/story/nodes.cpp" "CMakeFiles/story.dir/units/src/story/nodes.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/nodes.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/story.dir/units/src/story/nodes.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/nodes.cpp.o.d"
  "/work/trees/read-zh/units/src/story/script.cpp" "CMakeFiles/story.dir/units/src/story/script.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/script.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/story.dir/units/src/story/script.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/script.cpp.o.d"
  "/work/trees/read-zh/units/src/story/steps.cpp" "CMakeFiles/story.dir/units/src/story/steps.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/steps.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/story.dir/units/src/story/steps.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/steps.cpp.o.d"
  "/work/trees/read-zh/units/src/story/tools.cpp" "CMakeFiles/story.dir/units/src/story/tools.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/tools.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/story.dir/units/src/story/tools.cpp.o" "gcc" "CMakeFiles/story.dir/units/src/story/tools.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/toolkit.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/vosk.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/host.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/engine.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/rules.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
