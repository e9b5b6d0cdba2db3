
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/bench/bench_tower.cpp" "CMakeFiles/bench_tower.dir/bench/bench_tower.cpp.o" "gcc" "CMakeFiles/bench_tower.dir/bench/bench_tower.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/bench_tower.dir/bench/bench_tower.cpp.o" "gcc" "CMakeFiles/bench_tower.dir/bench/bench_tower.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/game.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/game_server.dir/DependInfo.cmake"
  "/work/trees/read-zh/tests/CMakeFiles/view_tour.dir/DependInfo.cmake"
  "/work/trees/read-zh/tests/CMakeFiles/test_support.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/dev.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_campaign.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_challenges.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_clubs.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_contests.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_events.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_heroes.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_lobby.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_player.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_shared.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_social.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/feature_trade.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_view.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/story.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/toolkit.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/vosk.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/host.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/engine.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_session.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/rules.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/skills.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_core.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
