
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/tests/EveryTest.cpp" "tests/CMakeFiles/every_test.dir/EveryTest.cpp.o" "gcc" "tests/CMakeFiles/every_test.dir/EveryTest.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_test.dir/cmake_pch.hxx" "tests/CMakeFiles/every_test.dir/EveryTest.cpp.o" "gcc" "tests/CMakeFiles/every_test.dir/EveryTest.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
