
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/gameplay/shared.cpp" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/shared/battle.cpp" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/battle.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/battle.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/battle.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/battle.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/shared/boards.cpp" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/boards.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/boards.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/boards.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/boards.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/shared/entries.cpp" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/entries.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/entries.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/entries.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/entries.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/shared/popups.cpp" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/popups.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/popups.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/popups.cpp.o" "gcc" "CMakeFiles/feature_shared.dir/units/src/qel/gameplay/shared/popups.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/battle_view.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/story.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_session.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/skills.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_core.dir/DependInfo.cmake"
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
