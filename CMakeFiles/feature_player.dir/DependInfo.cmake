
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/gameplay/player/bag.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/bag/view.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/bag/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/customdata.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/customdata.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/customdata.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/customdata.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/customdata.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/develop.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/develop/view.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/develop/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/playerInfo.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/playerInfo/view.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/playerInfo/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/reset.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/reset.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/reset.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/reset.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/reset.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/setting.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/setting/view.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/setting/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/task.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/player/task/view.cpp" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task/view.cpp.o" "gcc" "CMakeFiles/feature_player.dir/units/src/qel/gameplay/player/task/view.cpp.o.d"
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
