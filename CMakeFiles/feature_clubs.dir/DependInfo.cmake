
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/autoChess.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/autoChess/view.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/autoChess/view/collection.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/collection.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/collection.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/collection.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/collection.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/autoChess/view/run.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/run.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/run.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/run.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/run.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/autoChess/view/table.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/table.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/table.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/table.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/autoChess/view/table.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/battleChessPvp.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/battleChessPvp/view.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/battleChessPvp/view/match.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view/match.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view/match.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view/match.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view/match.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/battleChessPvp/view/popups.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view/popups.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view/popups.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view/popups.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/battleChessPvp/view/popups.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/club.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/club/bonus.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/bonus.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/bonus.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/bonus.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/bonus.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/club/view.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/club/view/donation.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/donation.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/donation.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/donation.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/donation.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/club/view/entry.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/entry.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/entry.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/entry.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/entry.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/club/view/hall.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/hall.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/hall.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/hall.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/hall.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/club/view/popups.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/popups.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/popups.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/popups.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/popups.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/club/view/training.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/training.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/training.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/training.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/club/view/training.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/clubBoss.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubBoss.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubBoss.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubBoss.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubBoss.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/clubBoss/view.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubBoss/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubBoss/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubBoss/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubBoss/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/clubDravok.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDravok.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDravok.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDravok.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDravok.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/clubDravok/view.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDravok/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDravok/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDravok/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDravok/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/clubDuel.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDuel.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDuel.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDuel.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDuel.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/clubDuel/view.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDuel/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDuel/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDuel/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubDuel/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/clubWar.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubWar.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubWar.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubWar.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubWar.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/clubs/clubWar/view.cpp" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubWar/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubWar/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubWar/view.cpp.o" "gcc" "CMakeFiles/feature_clubs.dir/units/src/qel/gameplay/clubs/clubWar/view.cpp.o.d"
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
