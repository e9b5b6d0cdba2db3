
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/units/src/qel/battle/core.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/ai.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/ai.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/ai.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/ai.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/ai.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/attributes.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/attributes.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/attributes.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/attributes.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/attributes.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/basics.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/basics.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/basics.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/basics.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/basics.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/buffs.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/buffs.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/buffs.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/buffs.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/buffs.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/field.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/field.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/field.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/field.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/field.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/guide.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/guide.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/guide.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/guide.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/guide.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/logic.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/logic.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/logic.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/logic.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/logic.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/modes.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/modes.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/modes.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/modes.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/modes.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/players.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/players.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/players.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/players.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/players.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/records.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/records.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/records.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/records.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/records.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/battle/core/skills.cpp" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/skills.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/skills.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/skills.cpp.o" "gcc" "CMakeFiles/battle_core.dir/units/src/qel/battle/core/skills.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
