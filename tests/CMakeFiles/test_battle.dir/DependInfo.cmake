
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/tests/InSourceFolder.cpp" "tests/CMakeFiles/test_battle.dir/InSourceFolder.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/InSourceFolder.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_battle.dir/InSourceFolder.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/InSourceFolder.cpp.o.d"
  "/work/trees/read-zh/units/tests/battles.cpp" "tests/CMakeFiles/test_battle.dir/__/units/tests/battles.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/battles.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_battle.dir/__/units/tests/battles.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/battles.cpp.o.d"
  "/work/trees/read-zh/units/tests/qel/battle/core.cpp" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core.cpp.o.d"
  "/work/trees/read-zh/units/tests/qel/battle/core/guide.cpp" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core/guide.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core/guide.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core/guide.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/battle/core/guide.cpp.o.d"
  "/work/trees/read-zh/units/tests/qel/rules.cpp" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/rules.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/rules.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/rules.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/rules.cpp.o.d"
  "/work/trees/read-zh/units/tests/qel/rules/autoChess.cpp" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/rules/autoChess.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/rules/autoChess.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/rules/autoChess.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/qel/rules/autoChess.cpp.o.d"
  "/work/trees/read-zh/units/tests/skills.cpp" "tests/CMakeFiles/test_battle.dir/__/units/tests/skills.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/skills.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_battle.dir/__/units/tests/skills.cpp.o" "gcc" "tests/CMakeFiles/test_battle.dir/__/units/tests/skills.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/battle_session.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/engine.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/skills.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/battle_core.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/rules.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
