
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/StrengthList.cpp" "CMakeFiles/rules.dir/StrengthList.cpp.o" "gcc" "CMakeFiles/rules.dir/StrengthList.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/StrengthList.cpp.o" "gcc" "CMakeFiles/rules.dir/StrengthList.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules.cpp" "CMakeFiles/rules.dir/units/src/qel/rules.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/artifact.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/artifact.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/artifact.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/artifact.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/artifact.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/attributes.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/attributes.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/attributes.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/attributes.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/attributes.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/autoChess.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/autoChess.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/autoChess.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/autoChess.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/autoChess.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/challenge.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/challenge.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/challenge.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/challenge.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/challenge.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/club.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/club.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/club.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/club.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/club.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/collection.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/collection.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/collection.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/collection.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/collection.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/effects.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/effects.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/effects.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/effects.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/effects.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/equip.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/equip.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/equip.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/equip.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/equip.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/garageKit.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/garageKit.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/garageKit.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/garageKit.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/garageKit.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/growth.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/growth.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/growth.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/growth.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/growth.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/heroes.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/heroes.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/heroes.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/heroes.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/heroes.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/miniGame.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/miniGame.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/miniGame.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/miniGame.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/miniGame.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/recruit.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/recruit.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/recruit.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/recruit.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/recruit.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/shop.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/shop.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/shop.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/shop.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/shop.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/stage.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/stage.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/stage.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/stage.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/stage.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/strength.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/strength.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/strength.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/strength.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/strength.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/strength/sources.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/strength/sources.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/strength/sources.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/strength/sources.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/strength/sources.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/teamGrowth.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/teamGrowth.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/teamGrowth.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/teamGrowth.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/teamGrowth.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/tower.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/tower.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/tower.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/tower.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/tower.cpp.o.d"
  "/work/trees/read-zh/units/src/qel/rules/wof.cpp" "CMakeFiles/rules.dir/units/src/qel/rules/wof.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/wof.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_hot.dir/cmake_pch.hxx" "CMakeFiles/rules.dir/units/src/qel/rules/wof.cpp.o" "gcc" "CMakeFiles/rules.dir/units/src/qel/rules/wof.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
