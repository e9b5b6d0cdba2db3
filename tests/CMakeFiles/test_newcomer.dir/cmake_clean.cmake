file(REMOVE_RECURSE
  "../bin/test_newcomer"
  "../bin/test_newcomer.pdb"
  "CMakeFiles/test_newcomer.dir/InSourceFolder.cpp.o"
  "CMakeFiles/test_newcomer.dir/InSourceFolder.cpp.o.d"
  "CMakeFiles/test_newcomer.dir/__/units/tests/newcomer.cpp.o"
  "CMakeFiles/test_newcomer.dir/__/units/tests/newcomer.cpp.o.d"
  "CMakeFiles/test_newcomer.dir/__/units/tests/newcomer/habits.cpp.o"
  "CMakeFiles/test_newcomer.dir/__/units/tests/newcomer/habits.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/test_newcomer.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
