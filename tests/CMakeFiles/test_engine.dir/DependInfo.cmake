
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/tests/InSourceFolder.cpp" "tests/CMakeFiles/test_engine.dir/InSourceFolder.cpp.o" "gcc" "tests/CMakeFiles/test_engine.dir/InSourceFolder.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_engine.dir/InSourceFolder.cpp.o" "gcc" "tests/CMakeFiles/test_engine.dir/InSourceFolder.cpp.o.d"
  "/work/trees/read-zh/units/tests/engine.cpp" "tests/CMakeFiles/test_engine.dir/__/units/tests/engine.cpp.o" "gcc" "tests/CMakeFiles/test_engine.dir/__/units/tests/engine.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_engine.dir/__/units/tests/engine.cpp.o" "gcc" "tests/CMakeFiles/test_engine.dir/__/units/tests/engine.cpp.o.d"
  "/work/trees/read-zh/units/tests/host.cpp" "tests/CMakeFiles/test_engine.dir/__/units/tests/host.cpp.o" "gcc" "tests/CMakeFiles/test_engine.dir/__/units/tests/host.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/test_engine.dir/__/units/tests/host.cpp.o" "gcc" "tests/CMakeFiles/test_engine.dir/__/units/tests/host.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  "/work/trees/read-zh/CMakeFiles/host.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/engine.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/database.dir/DependInfo.cmake"
  "/work/trees/read-zh/CMakeFiles/foundation.dir/DependInfo.cmake"
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
