
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/battle/interactor.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/interactor.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/interactor.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/interactor.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/interactor.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/banner.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/banner.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/banner.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/banner.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/banner.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/behavior.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/behavior.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/behavior.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/behavior.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/behavior.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/cards.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/cards.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/cards.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/cards.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/cards.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/combo.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/combo.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/combo.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/combo.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/combo.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/field.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/field.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/field.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/field.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/field.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/guide.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/guide.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/guide.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/guide.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/guide.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/hud.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/hud.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/hud.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/hud.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/hud.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/loading.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/loading.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/loading.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/loading.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/loading.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/practice.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/practice.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/practice.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/practice.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/practice.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/realtime.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/realtime.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/realtime.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/realtime.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/realtime.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/records.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/records.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/records.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/records.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/records.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/souls.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/souls.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/souls.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/souls.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/souls.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/tournament.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/tournament.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/tournament.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/tournament.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/tournament.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/view/training.cpp" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/training.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/training.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/training.cpp.o" "gcc" "CMakeFiles/battle_view.dir/units/src/qel/battle/view/training.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/toolkit.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_session.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/vosk.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/host.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/engine.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/rules.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/skills.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_core.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
