
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/tests/InSourceFolder.cpp" "tests/CMakeFiles/test_foundation.dir/InSourceFolder.cpp.o" "gcc" "tests/CMakeFiles/test_foundation.dir/InSourceFolder.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_foundation.dir/InSourceFolder.cpp.o" "gcc" "tests/CMakeFiles/test_foundation.dir/InSourceFolder.cpp.o.d"
  "/work/trees/read-zh/units/tests/foundation.cpp" "tests/CMakeFiles/test_foundation.dir/__/units/tests/foundation.cpp.o" "gcc" "tests/CMakeFiles/test_foundation.dir/__/units/tests/foundation.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_foundation.dir/__/units/tests/foundation.cpp.o" "gcc" "tests/CMakeFiles/test_foundation.dir/__/units/tests/foundation.cpp.o.d"
  "/work/trees/read-zh/units/tests/house.cpp" "tests/CMakeFiles/test_foundation.dir/__/units/tests/house.cpp.o" "gcc" "tests/CMakeFiles/test_foundation.dir/__/units/tests/house.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_foundation.dir/__/units/tests/house.cpp.o" "gcc" "tests/CMakeFiles/test_foundation.dir/__/units/tests/house.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
