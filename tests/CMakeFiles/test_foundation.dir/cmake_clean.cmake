file(REMOVE_RECURSE
  "../bin/test_foundation"
  "../bin/test_foundation.pdb"
  "CMakeFiles/test_foundation.dir/InSourceFolder.cpp.o"
  "CMakeFiles/test_foundation.dir/InSourceFolder.cpp.o.d"
  "CMakeFiles/test_foundation.dir/__/units/tests/foundation.cpp.o"
  "CMakeFiles/test_foundation.dir/__/units/tests/foundation.cpp.o.d"
  "CMakeFiles/test_foundation.dir/__/units/tests/house.cpp.o"
  "CMakeFiles/test_foundation.dir/__/units/tests/house.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/test_foundation.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
