
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/equipStage.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/equipStage.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/equipStage.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/equipStage.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/equipStage.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/equipStage/view.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/equipStage/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/equipStage/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/equipStage/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/equipStage/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/secretStage.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/secretStage.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/secretStage.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/secretStage.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/secretStage.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/secretStage/view.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/secretStage/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/secretStage/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/secretStage/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/secretStage/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/spStage.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/spStage.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/spStage.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/spStage.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/spStage.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/spStage/view.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/spStage/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/spStage/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/spStage/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/spStage/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/stagePractice.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/stagePractice.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/stagePractice.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/stagePractice.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/stagePractice.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/stagePractice/view.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/stagePractice/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/stagePractice/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/stagePractice/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/stagePractice/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/teamBattle.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/teamBattle/popups.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle/popups.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle/popups.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle/popups.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle/popups.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/teamBattle/view.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/teamBattle/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/tower.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/tower/view.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/tower/view/climb.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/climb.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/climb.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/climb.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/climb.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/tower/view/oneKey.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/oneKey.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/oneKey.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/oneKey.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/oneKey.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/challenges/tower/view/season.cpp" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/season.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/season.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/season.cpp.o" "gcc" "CMakeFiles/feature_challenges.dir/units/src/qel/gameplay/challenges/tower/view/season.cpp.o.d"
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
