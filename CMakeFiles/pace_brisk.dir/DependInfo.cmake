
# Consider dependencies only in project.
set(CMAKE_DEPENDS_IN_PROJECT_ONLY OFF)

# The set of languages for which implicit dependencies are needed:
set(CMAKE_DEPENDS_LANGUAGES
  )

# The set of dependency files which are needed:
set(CMAKE_DEPENDS_DEPENDENCY_FILES
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx.cxx" "CMakeFiles/pace_brisk.dir/cmake_pch.hxx.gch" "gcc" "CMakeFiles/pace_brisk.dir/cmake_pch.hxx.gch.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/pace_brisk.dir/cmake_pch.hxx.gch" "gcc" "CMakeFiles/pace_brisk.dir/cmake_pch.hxx.gch.d"
  "/work/trees/read-zh/units/nothing.cpp" "CMakeFiles/pace_brisk.dir/units/nothing.cpp.o" "gcc" "CMakeFiles/pace_brisk.dir/units/nothing.cpp.o.d"
  "/work/trees/read-zh/CMakeFiles/pace_brisk.dir/cmake_pch.hxx" "CMakeFiles/pace_brisk.dir/units/nothing.cpp.o" "gcc" "CMakeFiles/pace_brisk.dir/units/nothing.cpp.o.d"
  )

# Targets to which this target links.
set(CMAKE_TARGET_LINKED_INFO_FILES
  )

# Fortran module output directory.
set(CMAKE_Fortran_TARGET_MODULE_DIR "")
