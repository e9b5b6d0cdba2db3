
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/battle/session.cpp" "CMakeFiles/battle_session.dir/units/src/qel/battle/session.cpp.o" "gcc" "CMakeFiles/battle_session.dir/units/src/qel/battle/session.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_session.dir/units/src/qel/battle/session.cpp.o" "gcc" "CMakeFiles/battle_session.dir/units/src/qel/battle/session.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/session/challenge.cpp" "CMakeFiles/battle_session.dir/units/src/qel/battle/session/challenge.cpp.o" "gcc" "CMakeFiles/battle_session.dir/units/src/qel/battle/session/challenge.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_session.dir/units/src/qel/battle/session/challenge.cpp.o" "gcc" "CMakeFiles/battle_session.dir/units/src/qel/battle/session/challenge.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/session/trial.cpp" "CMakeFiles/battle_session.dir/units/src/qel/battle/session/trial.cpp.o" "gcc" "CMakeFiles/battle_session.dir/units/src/qel/battle/session/trial.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/battle_session.dir/units/src/qel/battle/session/trial.cpp.o" "gcc" "CMakeFiles/battle_session.dir/units/src/qel/battle/session/trial.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/battle_core.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/skills.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/rules.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
