file(REMOVE_RECURSE
  "../bin/test_engine"
  "../bin/test_engine.pdb"
  "CMakeFiles/test_engine.dir/InSourceFolder.cpp.o"
  "CMakeFiles/test_engine.dir/InSourceFolder.cpp.o.d"
  "CMakeFiles/test_engine.dir/__/units/tests/engine.cpp.o"
  "CMakeFiles/test_engine.dir/__/units/tests/engine.cpp.o.d"
  "CMakeFiles/test_engine.dir/__/units/tests/host.cpp.o"
  "CMakeFiles/test_engine.dir/__/units/tests/host.cpp.o.d"
)

# Per-language clean rules from dependency scanning.
foreach(lang CXX)
  include(CMakeFiles/test_engine.dir/cmake_clean_${lang}.cmake OPTIONAL)
endforeach()
