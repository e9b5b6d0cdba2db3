file(REMOVE_RECURSE
  "../bin/test_everything"
  "../bin/test_everything.pdb"
  "CMakeFiles/test_everything.dir/InSourceFolder.cpp.o"
  "CMakeFiles/test_everything.dir/InSourceFolder.cpp.o.d"
  "CMakeFiles/test_everything.dir/__/units/tests/everything.cpp.o"
  "CMakeFiles/test_everything.dir/__/units/tests/everything.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/test_everything.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
