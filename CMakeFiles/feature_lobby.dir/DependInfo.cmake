
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/guide.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/guide/view.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/guide/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/heroPoster.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/heroPoster.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/heroPoster.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/heroPoster.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/heroPoster.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/home.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/home/view.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/home/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/news.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/news/view.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/news/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/poster.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/poster/view.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/poster/view.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/strong.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/gameplay/lobby/strong/view.cpp" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong/view.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong/view.cpp.o" "gcc" "CMakeFiles/feature_lobby.dir/units/src/qel/gameplay/lobby/strong/view.cpp.o.d"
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
